using System.Numerics;

namespace Velmora.Engine.UI;

/// <summary>
/// A picture that is larger than most windows. Its sprite has half the size; where that is too coarse, tiles of the whole size lie over
/// it. Only those in the window are asked for, and as long as one is being read the sprite is seen in its place.
/// </summary>
public sealed class TiledImage : Image
{
    // Shown larger than so many times the sprite's own size, an image takes its whole size and not the half one.
    static readonly float finestOfSprite = MathF.Pow(2, Crisp + 0.5f);

    readonly List<(ITexture, UiMesh)> shown = [];
    (int FirstColumn, int FirstRow, int EndColumn, int EndRow) seen;

    /// <summary>The tiles' sprites are called so, with "_COLUMN_ROW" behind it, from the upper left.</summary>
    public string Tiles { get; set; } = "";
    public int Columns { get; set; } = 1;
    public int Rows { get; set; } = 1;

    /// <summary>Sprites that the window needs now.</summary>
    public IEnumerable<string> SeenTiles =>
        from row in Enumerable.Range(seen.FirstRow, seen.EndRow - seen.FirstRow)
        from column in Enumerable.Range(seen.FirstColumn, seen.EndColumn - seen.FirstColumn)
        select NameOf(column, row);

    internal override IReadOnlyList<(ITexture Texture, UiMesh Mesh)> Extras => shown;

    string NameOf(int column, int row) => $"{Tiles}_{column}_{row}";

    protected internal override void OnLateUpdate()
    {
        var now = FindSeen();
        if (now == seen)
            return;
        seen = now;
        MarkMeshChanged();
    }

    (int, int, int, int) FindSeen()
    {
        var (rect, toWindow) = (RectTransform.Rect, Transform.LocalToWorld);
        if (Sprite == null || rect.Width * toWindow.M11 <= Sprite.Area.Width * finestOfSprite)
            return default;
        var window = Platform.Ui.ScreenSize;
        var (low, high) = (Share(Vector2.Zero), Share(window));
        return (Whole(MathF.Floor(low.X * Columns), Columns), Whole(MathF.Floor((1 - high.Y) * Rows), Rows),
            Whole(MathF.Ceiling(high.X * Columns), Columns), Whole(MathF.Ceiling((1 - low.Y) * Rows), Rows));

        Vector2 Share(Vector2 pixel) => (Transform.ToLocal(new(pixel, Transform.Position.Z)).AsVector2() - rect.Min) / rect.Size;
        static int Whole(float value, int count) => (int)Math.Clamp(value, 0, count);
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        base.BuildMesh(mesh);
        shown.Clear();
        var (rect, sprites) = (RectTransform.Rect, Platform.Ui.Content.Sprites);
        var size = rect.Size / new Vector2(Columns, Rows);
        for (var row = seen.FirstRow; row < seen.EndRow; row++)
            for (var column = seen.FirstColumn; column < seen.EndColumn; column++)
            {
                if (sprites.Find(NameOf(column, row)) is not { } tile)
                    continue;
                var (min, quad) = (new Vector2(rect.MinX + column * size.X, rect.MaxY - (row + 1) * size.Y), new UiMesh());
                quad.AddQuad(min, min + size, tile.UvMin, tile.UvMax, 0xffffffff);
                foreach (ref var corner in quad.Vertices)
                    corner.Softness = Crisp;
                shown.Add((tile.Texture, quad));
            }
    }
}
