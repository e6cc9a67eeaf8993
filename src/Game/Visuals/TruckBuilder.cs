/*
 * Turns a TruckModel into a CarVisuals rig with renderers, wheels, lamps, effects, shadow and
 * camera points. The constructor prepares the materials and paint; Build creates the tree and
 * calls the other methods, which pass their results on through lists in the shared _rig. Body and
 * wheels come first, because the steps for exhausts, smoke, neon and measuring read what those
 * left there. Measure must precede FitForTracks, which needs its bounds. The root is switched on
 * when all this is done, and the shadow is baked last.
 */
using System.Numerics;
using Drayline.Config;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>Puts a truck together: its tree of objects, lamps, smoke, shadow and the places from which parts are looked at.</summary>
sealed class TruckBuilder
{
    // Where the springs let the body turn, from the front axle, in metres.
    static readonly Vector3 _springPivot = new(0, 0.8f, -2.5f);

    /// <summary>
    /// Names the object that carries the body's own mesh. Add compares against it to set
    /// IsFaintOnRoads.
    /// </summary>
    const string MainPanels = "Main";
    /// <summary>
    /// The lowest tier with tubes: tier 3 gets none, tier 4 does.
    /// </summary>
    const int NeonTier = 4;

    // Glass lets so much less through.
    const float GlassOpacity = 0.42f;

    static readonly Uniform _opacity = Uniform.Named("opacity", 1);

    readonly TruckModel _model;
    /// <summary>
    /// True for a truck seen close up, whose unpainted parts get the bare material; false adds what
    /// FitForTracks makes.
    /// </summary>
    readonly bool _isNear;
    readonly Material _solid, _bare, _glass, _dishes;
    readonly SurfacePalette _palette;
    /// <summary>
    /// Set by Build, as is _body, before the methods that rely on them run.
    /// </summary>
    CarVisuals _rig = null!;
    Transform _body = null!;

    public TruckBuilder(TruckModel model, bool isNear)
    {
        (this._model, this._isNear) = (model, isNear);
        _solid = new(Shader.Named("lit", "lit")) { IsLit = true, Main = model.Livery ?? TruckModel.NoLivery };
        _bare = new(Shader.Named("lit", "lit", "BARE")) { IsLit = true };
        // Glass does not write depth, so it cannot cut away what is drawn behind it later.
        _glass = new(Shader.Named("lit", "lit", "BARE", "GLASS")) { IsLit = true, Blending = Blending.Glass, WritesDepth = false };
        _glass.Set(_opacity, GlassOpacity);
        // Borrows the shader of _bare but is a material of its own, so its blending does not touch
        // the bare parts. The wheel blur is drawn with it.
        _dishes = new(_bare.Shader) { IsLit = true, Blending = Blending.Glass, WritesDepth = false, IsTwoSided = true };
        _palette = new(_solid, _bare, _glass, _dishes);
        TruckPaint.SetFixedParts(_palette);
        TruckPaint.SetLamps(_palette, new(0.6f, 0.25f, 0.25f, 0.25f));
        TruckPaint.Apply(_palette, TruckPaint.Factory(model.Paint), TruckPaint.Factory(model.SecondPaint) with { IsPainted = false });
    }

    /// <summary>Built while it is switched off, so that its components wake with everything in place.</summary>
    public CarVisuals Build(Transform? parent)
    {
        var root = new SceneObject(_model.Name, parent, active: false) { Layer = LayerMasks.VehicleLayer };
        // This rotation and that of the Truck node below cancel each other. The truck thus stands
        // straight in its parent, while the rig's own x axis runs along the truck's z axis.
        // FitForTracks relies on that.
        root.Transform.LocalRotation = Quaternion.Inverse(CarVisuals.CarRotation);
        _rig = root.Add<CarVisuals>();
        _rig.Own(_model, _isNear);
        _rig.TakeMaterials(_palette, _solid, _bare, _dishes);
        _rig.SetWheelRendererType(WheelSurface.On(Scenery.Current?.Place));

        var truck = Below(root.Transform, "Truck");
        truck.LocalRotation = CarVisuals.CarRotation;
        // Springs stands at the pivot and Body at its negative, so the body's origin falls back on
        // the truck's: 0.8 - 0.8 = 0 in height, -2.5 + 2.5 = 0 in length. Turning Springs then
        // swings the body about the pivot.
        var springs = Below(truck, "Springs", _springPivot);
        var cab = Below(springs, "Cab");
        _body = Below(cab, "Body", -_springPivot);
        (_rig.BodyNode, _rig.BodyMainNode) = (springs.Object, _body);

        // Compared by reference in the loop, so the body is built if it is a direct child of the
        // root.
        var bodyNode = _model.Root.Find("Body")!;
        foreach (var node in _model.Root.Children)
            if (node == bodyNode)
                BuildBody(node);
            else
            {
                var made = node.Name.StartsWith("Wheel_", StringComparison.Ordinal) ? BuildWheel(node, truck) : Add(node, truck);
                // Overrides what Add has set. A wheel's outer object has no renderer of its own,
                // since its meshes hang below the pivot, and is passed over here.
                made.Object.Get<MeshRenderer>()?.IsDetail = true;
                if (_model.IsTrailer && (node.Name == "Axle_F" || IsFrontWheel(node)))
                    _rig.dolly.Add(made.Object);
            }
        _rig.dolly.ForEach(static part => part.ActiveSelf = false);

        // On a trailer BuildBody sends the drawbar elsewhere, so AttachPoint holds the hitch here.
        // It is known once the loop has met the body.
        if (_model.IsTrailer)
            _rig.kingPin = _rig.AttachPoint;
        AddLamps();
        AddExhausts();
        AddWheelSmoke(truck);
        AddWheelBlur(truck);
        AddNeon(truck);
        var shadow = Below(truck, "Shadow").Object.Add<ShadowBaker>();
        shadow.Strength = ShadowStrength;
        _rig.Take(cab.Object.Add<TruckShake>(), shadow);

        Measure();
        AddPivots();
        if (!_isNear)
            FitForTracks();
        root.ActiveSelf = true;
        // Baked after the root is switched on, when the components have woken.
        shadow.BakeShadow(_rig.CarRenderers);
        return _rig;
    }

    /// <summary>Share of the key light and of the sky in what falls on the ground.</summary>
    static Vector2 ShadowStrength => Scenery.Current?.Place is not { } place ? new(0.8f, 0.75f)
        : place.IsRoom ? new(0.5f, 0.97f) : place.Lighting.IsNight ? new(0.45f, 0.9f) : new(0.8f, 0.8f);

    /// <summary>
    /// Makes an empty object on the vehicle layer. The position is relative to the parent, and
    /// without one it sits on the parent's origin.
    /// </summary>
    static Transform Below(Transform parent, string name, Vector3 position = default)
    {
        var made = new SceneObject(name, parent) { Layer = LayerMasks.VehicleLayer };
        made.Transform.LocalPosition = position;
        return made.Transform;
    }

    /// <summary>
    /// Copies one node, without its children, and returns its place even if it has no mesh, so it
    /// serves for hitches as well. Callers that want another IsDetail set it afterwards.
    /// </summary>
    Transform Add(ModelNode node, Transform parent, bool isGlass = false)
    {
        var made = Below(parent, node.Name, node.Position);
        made.LocalRotation = node.Rotation;
        // Headlights and tail lights glow as a pair; the small amber and blue ones each for itself.
        foreach (var lamp in node.Lamps)
            if (lamp.Material is not (TruckModel.HeadLamp or TruckModel.TailLamp))
                _rig.lamps.Add((made, lamp));
        // The lamps were noted before this return, so those of a node without a mesh count too.
        if (node.Mesh == null)
            return made;
        // The material goes by the first case that fits: glass, then bare for a near truck's part
        // without "Paint", then solid. An axle without paint is thus bare close up and solid on a
        // track.
        var renderer = made.Object.Add<MeshRenderer>();
        renderer.Mesh = node.Mesh;
        // On a track the parts are drawn as one.
        renderer.Material = isGlass ? _glass : _isNear && !node.Materials.Contains("Paint") ? _bare : _solid;
        renderer.Pass = isGlass ? RenderPass.Glass : RenderPass.Solid;
        renderer.LightAnchor = _rig.Transform;
        renderer.IsDetail = isGlass;
        renderer.IsFaintOnRoads = node.Name != MainPanels;
        return made;
    }

    /// <summary>
    /// Sorts the children by name: variants are gathered into groups, hitch and drawbar become
    /// attach points, and other names become plain parts. Of the Point_ nodes the driver's alone
    /// makes an object, and it does so if the model has a driver; the rest are read from the model
    /// later through PointNamed.
    /// </summary>
    void BuildBody(ModelNode node)
    {
        // The first variant of a group is its standard part.
        var groups = new Dictionary<string, List<ModelNode>>();
        Add(new() { Name = MainPanels, Mesh = node.Mesh, Materials = node.Materials, Lamps = node.Lamps }, _body);
        foreach (var child in node.Children)
            if (child.Name.StartsWith("Variant_", StringComparison.Ordinal))
            {
                // "Variant_Bumper_2" splits into Variant, Bumper and 2: the second piece is the
                // group, the third the number sorted by below. A name with fewer pieces throws.
                var group = child.Name.Split('_')[1];
                if (!groups.TryGetValue(group, out var variants))
                    groups[group] = variants = [];
                variants.Add(child);
            }
            else if (child.Name is TruckModel.Hitch or TruckModel.Drawbar)
            {
                // A trailer's drawbar is its eye for coupling. A hitch, or a drawbar on a truck,
                // becomes the attach point, and if there are several the last one stays.
                var point = Add(child, _body);
                if (_model.IsTrailer && child.Name == TruckModel.Drawbar)
                    _rig.drawbarEye = point;
                else
                    _rig.AttachPoint = point;
            }
            else if (child.Name == "Point_Driver" && _model.Driver is { } driver)
                Add(new() { Name = "Driver", Position = child.Position, Mesh = driver }, _body).Object.Get<MeshRenderer>()!.IsDetail = true;
            else if (!child.Name.StartsWith("Point_", StringComparison.Ordinal))
                Add(child, _body, isGlass: child.Name == "Glass");

        foreach (var (group, variants) in groups)
        {
            // A group not named here lands among the cabines.
            var parts = group switch
            {
                "Bumper" => _rig.bumpers,
                "Lights" => _rig.frontLights,
                "Pipes" => _rig.filters,
                "Mirrors" => _rig.mirrors,
                _ => _rig.cabines,
            };
            // The parent bears the group's name, and Measure recognises mirrors by exactly this.
            var parent = Below(_body, group);
            // Sorted as numbers, so 10 follows 2, and a name that ends in no number throws.
            // AddExhausts takes the position in the list for the variant's number, so the numbers
            // of the pipes must run from 0 without gaps.
            foreach (var variant in variants.OrderBy(variant => int.Parse(variant.Name.Split('_')[2])))
            {
                var made = Add(variant, parent).Object;
                if (made.Get<MeshRenderer>() is { } renderer)
                    renderer.IsDetail = group is "Mirrors" or "Lights" or "Cabin";
                // Asked before the part is added, so the first one is on and the later ones are
                // off.
                made.ActiveSelf = parts.Count == 0;
                parts.Add(made);
            }
        }
    }

    static bool IsFrontWheel(ModelNode node) => node.Name.StartsWith("Wheel_F", StringComparison.Ordinal);

    /// <summary>
    /// The outer object keeps the wheel's place and the pivot below it carries the variants, so the
    /// wheel can roll without moving.
    /// </summary>
    Transform BuildWheel(ModelNode node, Transform parent)
    {
        var wheel = Below(parent, node.Name, node.Position);
        var pivot = Below(wheel, "Pivot");
        foreach (var variant in node.Children.OrderBy(variant => variant.Name, StringComparer.Ordinal))
        {
            var made = Add(variant, pivot).Object;
            // Add has already hung the variant below the pivot, so the first one finds a count of
            // 1, not 0 as in BuildBody.
            made.ActiveSelf = pivot.Children.Count == 1;
            if (made.Get<MeshRenderer>() is not { } renderer)
                continue;
            // Stays null without near wheels or without one of the same name. FineSide is set for
            // wheels that are not front wheels: it points outwards, along +x or -x by the wheel's
            // side, turned back into the variant's own space.
            renderer.FineMesh = _model.NearWheels?.Find(variant.Name)?.Mesh;
            // Front wheels are seen from the inside too, where the plain ones are open.
            if (!IsFrontWheel(node))
                renderer.FineSide = Vector3.Transform(Vector3.UnitX * MathF.Sign(node.Position.X), Quaternion.Inverse(variant.Rotation));
        }
        // AddWheelSmoke tells front from rear by this tag.
        wheel.Object.Tag = IsFrontWheel(node) ? CarWheelVisual.FrontTag : CarWheelVisual.RearTag;
        var visual = wheel.Object.Add<CarWheelVisual>();
        visual.WheelRoot = wheel.Object;
        visual.WheelRotatePivot = pivot.Object;
        visual.SetDataOnReimport();
        _rig.Wheels.Add(visual);
        return wheel;
    }

    void AddLamps()
    {
        // Runs parallel to TruckModel.Lamps: the entry at an index says which switch the lamp kind
        // at that index obeys. A kind added there needs an entry here, or the loop runs past the
        // end.
        CarLightEnableStateEnum[] groups =
        [
            CarLightEnableStateEnum.DippedHeadlights, CarLightEnableStateEnum.ParkingLights,
            CarLightEnableStateEnum.Taillights, CarLightEnableStateEnum.ParkingLights,
        ];
        for (var kind = 0; kind < TruckModel.Lamps.Length; kind++)
        {
            var glow = Below(_body, $"Glow{TruckModel.Lamps[kind]}").Object.Add<LampGlows>();
            glow.IsDetail = groups[kind] == CarLightEnableStateEnum.ParkingLights;
            _rig.lampGlows.Add(glow);
            Group(groups[kind]).Add(glow.Object);
        }
        // Adds the head and tail lamps that Add left out, one for each point found. The points are
        // no objects, so the body serves as their transform, and the point's turned y axis gives
        // the direction.
        foreach (var (point, material) in new[] { ("Point_Headlight", TruckModel.HeadLamp), ("Point_Taillight", TruckModel.TailLamp) })
            foreach (var side in new[] { "L", "R" })
                if (PointNamed($"{point}_{side}") is { } place)
                    _rig.lamps.Add((_body, new(place.Position, Vector3.Transform(Vector3.UnitY, place.Rotation), material)));
        // Without a left headlight point the truck gets no pool of light on the road.
        if (PointNamed("Point_Headlight_L") is not { } lamp)
            return;
        // Two pools on the road would flow into one.
        var between = Below(_body, "Headlights", lamp.Position with { X = 0 });
        // Cancels the lamp's height to bring the pool down to the ground: a lamp at 1.1 gives 1.1
        // - 1.1 = 0. It lies 0.6 ahead of the lamps.
        var spot = Below(between, "LightPool", new(0, -lamp.Position.Y, 0.6f)).Object;
        spot.Add<HeadLightSpotController>();
        spot.Add<LightPool>().Colour = new(1.7f, 1.55f, 1.3f);
        Group(CarLightEnableStateEnum.HighBeamHeadlights).Add(spot);
    }

    /// <summary>On a track its parts stay as they are and are drawn as one, its headlights flare, and it hides the flares of others.</summary>
    void FitForTracks()
    {
        _body.Object.Add<MeshCombineGrouper>();
        _rig.Object.Add(new Collider { Centre = _rig.LocalBounds.Centre, Size = _rig.LocalBounds.Size });
        foreach (var side in new[] { "L", "R" })
            if (PointNamed($"Point_Headlight_{side}") is { } lamp)
            {
                var place = Below(_body, $"Flare{side}", lamp.Position).Object;
                // The bounds are in the rig's space, where x runs lengthwise; the lamp is in the
                // body's, where z does. With the front at 1.5 and the lamp at 1.2 the clearance is
                // 0.5, which ends 0.2 beyond the truck's own collider.
                place.Add(new HeadlightFlare { Clearance = _rig.LocalBounds.Max.X - lamp.Position.Z + 0.2f });
                Group(CarLightEnableStateEnum.HighBeamHeadlights).Add(place);
            }
    }

    /// <summary>
    /// Returns the list held in the dictionary, made on first use, so adding to the result is
    /// enough to put an object under that switch.
    /// </summary>
    List<SceneObject> Group(CarLightEnableStateEnum key)
    {
        if (!_rig._carLightEnableStateDictionary.TryGetValue(key, out var group))
            _rig._carLightEnableStateDictionary[key] = group = [];
        return group;
    }

    /// <summary>
    /// Searches the model, not the built tree, since most points never become objects. Null means
    /// the truck has no such point, and callers then leave the feature out.
    /// </summary>
    ModelNode? PointNamed(string name) => _model.Root.Find(name);

    void AddExhausts()
    {
        for (var variant = 0; variant < _rig.filters.Count; variant++)
            foreach (var side in new[] { "L", "R", "Lb", "Rb" })
                if (PointNamed($"Point_Exhaust_{side}_{variant}") is { } outlet)
                {
                    // Hangs below its own pipe variant, so the effects vanish with pipes that are
                    // switched off.
                    var place = At(outlet, _rig.filters[variant].Transform);
                    _rig.TopFirePipes.Add(Effect(place, "Flame", TruckEffects.Flame, emissionFactor: 0));
                    // The smoke of a second pair of stacks would only hide that of the first.
                    if (side.Length > 1)
                        continue;
                    // The three smoke lists grow together and share their indices. TopFirePipes
                    // does not match them, as it also holds the second pair of stacks and the
                    // turbine.
                    _rig.TopSmokePipes.Add(Effect(place, "Smoke", TruckEffects.ThrottleSmoke));
                    _rig.IdleTopSmokePipes.Add(Effect(place, "IdleSmoke", TruckEffects.IdleSmoke));
                    _rig.FinishTopSmokePipes.Add(Effect(place, "FinishSmoke", TruckEffects.FinishSmoke, emissionFactor: 0));
                }
        // Belongs to the body and not to a pipe variant, so it stays whichever pipes are chosen.
        if (PointNamed("Point_Turbine") is { } turbine)
            _rig.TopFirePipes.Add(Effect(At(turbine, _body), "Flame", TruckEffects.Jet, emissionFactor: 0));

        static Transform At(ModelNode point, Transform parent)
        {
            var place = Below(parent, point.Name, point.Position);
            place.LocalRotation = point.Rotation;
            return place;
        }
    }

    void AddWheelSmoke(Transform truck)
    {
        foreach (var wheel in _rig.Wheels)
        {
            var isRear = wheel.Object.Tag == CarWheelVisual.RearTag;
            // One cloud for the wheels behind each other.
            if (isRear && _rig.Wheels.Any(other => IsBehind(other, wheel)))
                continue;
            var place = Below(truck, $"Smoke{wheel.Object.Name}", wheel.Transform.LocalPosition);
            // For a wheel at x 1.1 and height 0.55 this gives 0.3, -0.25 and -0.4. Seen from the
            // truck, the smoke starts 0.3 outside the wheel's place, 0.3 above the ground and 0.4
            // behind.
            var ground = Below(place, "Ground", new(MathF.Sign(wheel.Transform.LocalPosition.X) * 0.3f, -wheel.Transform.LocalPosition.Y + 0.3f, -0.4f));
            ground.LocalRotation = Transform.Euler(new(-55, 0, 0));
            var smoke = Effect(ground, "TyreSmoke", TruckEffects.TyreSmoke, emissionFactor: 0);
            (isRear ? _rig.RearWheelSpinSmoke : _rig.FrontWheelSpinSmoke).Add(smoke);
            _rig.WheelAndSpinSmokePairs.Add((wheel.Transform, place));
            // Dust needs a track: none is made in a room or without scenery. It looks the same by
            // day and night, so the flag is ignored.
            if (isRear && Scenery.Current?.Place is { IsRoom: false } track)
                _rig.RoadDust.Add(Effect(ground, "RoadDust", (system, _) => TruckEffects.RoadDust(system, track), emissionFactor: 0));
        }

        // True for a wheel of the same kind, on the same side and further back. With rear wheels
        // at z -4 and -5.3, the one at -4 is skipped and the last one smokes.
        static bool IsBehind(CarWheelVisual other, CarWheelVisual wheel) => other.Object.Tag == wheel.Object.Tag
            && other.Transform.LocalPosition.Z < wheel.Transform.LocalPosition.Z
            && other.Transform.LocalPosition.X * wheel.Transform.LocalPosition.X > 0;
    }

    void AddWheelBlur(Transform truck)
    {
        // Not among the truck's own renderers: it throws no shadow and is on no picture.
        var blur = new SceneObject(nameof(WheelBlur), truck);
        var renderer = blur.Add<MeshRenderer>();
        (renderer.Material, renderer.Pass, renderer.LightAnchor, renderer.IsDetail, renderer.Enabled) = (_dishes, RenderPass.Glass, _rig.Transform, true, false);
        _rig.wheelBlur = blur.Add<WheelBlur>();
    }

    /// <summary>The show trucks of the upper tiers have tubes under the frame.</summary>
    void AddNeon(Transform truck)
    {
        if (_model.Tier < NeonTier)
            return;
        // The rearmost wheel, so wheels must exist by now: Min throws on an empty list. With it at
        // -5 the neon stands at -6.8 and is 4 + 5 = 9 long.
        var tail = _rig.Wheels.Min(wheel => wheel.Transform.LocalPosition.Z);
        var neon = Below(truck, "Neon", new(0, 0, tail - 1.8f)).Object;
        var pool = neon.Add<LightPool>();
        (pool.IsRound, pool.Width, pool.Length) = (true, 5, 4 - tail);
        // Handed over before TintNeon, which is a method of the rig and is given nothing but the
        // paint.
        _rig.neon = pool;
        _rig.TintNeon(TruckPaint.Factory(_model.Paint));
        Group(CarLightEnableStateEnum.NeonLights).Add(neon);
    }

    /// <summary>
    /// Makes a day and a night version of one effect, both set up by the same action, under an
    /// object that is left switched off. A factor of 0 keeps the effect silent until someone raises
    /// it.
    /// </summary>
    static ParticleSystemDayNightSwitcher Effect(Transform parent, string name, Action<ParticleSystem, bool> set, float emissionFactor = 1)
    {
        var place = new SceneObject(name, parent, active: false) { Layer = LayerMasks.VehicleLayer };
        ParticleSystem Make(bool isNight)
        {
            var system = Below(place.Transform, isNight ? "Night" : "Day").Object.Add<ParticleSystem>();
            set(system, isNight);
            return system;
        }
        var switcher = place.Add<ParticleSystemDayNightSwitcher>();
        switcher.DayParticleSystem = Make(false);
        switcher.NightParticleSystem = Make(true);
        // Both versions take the factor, which a hidden one would not hear.
        switcher.SetEmissionFactor(emissionFactor);
        switcher.IsNight = false;
        return switcher;
    }

    /// <summary>The truck's size in the rig's space, without the mirrors that stick out.</summary>
    void Measure()
    {
        // Multiplied from the right, this takes a part from its own space through the world into
        // the rig's.
        var toRig = _rig.Transform.WorldToLocal;
        // The first box replaces the empty seed instead of being joined to it. Without renderers
        // the result stays empty.
        Box Around(IEnumerable<MeshRenderer> renderers) => renderers.Select(renderer => renderer.Mesh!.Bounds
            .Transform(renderer.Transform.LocalToWorld * toRig)).Aggregate(default(Box), (all, one) => all.IsEmpty ? one : all.Union(one));
        bool IsMirror(MeshRenderer renderer) => renderer.Transform.Parent?.Object.Name == "Mirrors";

        // Asks for each part's own switch, because the root is still off at this point. This
        // leaves the standard variants and drops the spare ones.
        var shown = _rig.CarRenderers.Where(renderer => renderer.Mesh != null && renderer.Object.ActiveSelf && !IsMirror(renderer)).ToList();
        _rig.LocalBounds = Around(shown);
        var windows = shown.Where(renderer => renderer.Pass == RenderPass.Glass).ToList();
        // Takes in the hidden variants and the mirrors too, but no wheels or axles, as they are
        // not below the body.
        var panels = _rig.CarRenderers.Where(renderer => renderer.Mesh != null && renderer.Transform.IsBelow(_body)
            && renderer.Pass != RenderPass.Glass).ToList();
        _rig._carLayerDataDictionary[CarVisuals.VehicleLayerEnum.Body] = new(panels, Around(panels));
        if (windows.Count > 0)
            _rig._carLayerDataDictionary[CarVisuals.VehicleLayerEnum.Window] = new(windows, Around(windows));
    }

    /// <summary>Each part is looked at from the front right of it, near enough to fill the picture with the largest of its variants.</summary>
    void AddPivots()
    {
        // Works out where to look and from where. If no variant has a mesh, the standard point and
        // the given lens are used as they are; otherwise the lens is the narrowest angle allowed.
        void Pivot(CustomizablePart part, IEnumerable<SceneObject> variants, Vector3 standard, Vector3 from, float lens)
        {
            // Boxes are wanted in the body's space because both camera points become its children.
            var toBody = _body.WorldToLocal;
            var boxes = variants.Select(variant => variant.Get<MeshRenderer>()).Where(renderer => renderer?.Mesh != null)
                .Select(renderer => renderer!.Mesh!.Bounds.Transform(renderer.Transform.LocalToWorld * toBody)).ToList();
            var at = standard;
            if (boxes.Count > 0)
            {
                // The menus leave this much of the picture's height free.
                const float freeShare = 0.72f, widestLens = 60;
                // Some mirrors carry an aerial, which is not what the player comes to see.
                var all = part == CustomizablePart.Mirrors ? boxes.MinBy(box => box.Size.Y) : boxes.Aggregate((one, other) => one.Union(other));
                // Looks at the middle in height and length, but towards the right: with a right
                // edge at 1.2, x is 0.72.
                at = all.Centre with { X = all.Max.X * 0.6f };
                // The angle that fits the part's height into the free share. A mirror 1.44 high,
                // seen from 2.9 away, needs 2 * atan(0.72 / 0.72 / 2.9), about 38 degrees; one 1
                // high would need 27 and gets the minimum of 36.
                lens = Math.Clamp(2 * float.RadiansToDegrees(MathF.Atan(all.Extents.Y / freeShare / from.Length())), lens, widestLens);
                // Their middle is above that of the picture.
                at.Y -= all.Size.Y * 0.08f;
            }
            _rig.customizationPivots.Add(new(part, Below(_body, $"LookAt{part}", at), Below(_body, $"Follow{part}", at + from), lens));
        }
        Pivot(CustomizablePart.Bumper, _rig.bumpers, new(0, 0.7f, 1), new(1.9f, 0.5f, 3.6f), 40);
        Pivot(CustomizablePart.Lights, _rig.frontLights, new(0.8f, 1.3f, 0.8f), new(1.3f, 0.4f, 2.8f), 38);
        Pivot(CustomizablePart.Tubes, _rig.filters, new(1, 2.6f, -3), new(4.6f, 0.3f, 1.9f), 42);
        Pivot(CustomizablePart.Mirrors, _rig.mirrors, new(1.3f, 2.2f, -1.6f), new(1.6f, 0.3f, 2.4f), 36);
        Pivot(CustomizablePart.Cabine, _rig.cabines, new(0, 3, -2), new(1.6f, 0.9f, 4.2f), 42);
        // The empty list makes Pivot keep this point and lens, whatever the size of the wheels.
        Pivot(CustomizablePart.Wheels, [], new(1.1f, 0.55f, 0), new(3, 0.5f, 1.7f), 40);
    }
}
