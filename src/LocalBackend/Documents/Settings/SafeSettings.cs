namespace Drayline.LocalBackend.Documents;

sealed class SafeSettings
{
    public int GoldPerWin;

    /// <summary>It is sold when it holds so much.</summary>
    public int Max;
}
