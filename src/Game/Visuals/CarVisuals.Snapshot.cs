using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.Visuals;

/// <summary>Takes pictures of the truck for cards and lists.</summary>
partial class CarVisuals
{
    // Room around the truck in its pictures.
    const float SnapshotMargin = 0.15f;

    readonly Value<bool> _isSnapshotReady = new(true);

    /// <summary>False while a picture of this truck is taken. Nothing in the game uses it today.</summary>
    public ReadOnlyReactiveProperty<bool> IsSnapshotReady => _isSnapshotReady;

    /// <returns>None when the request was cancelled.</returns>
    public async Task<Picture?> GetSnapshotTexture(
        Vector3 localPosition, Quaternion localRotation, int width, int height, CancellationToken token = default)
    {
        await DecalsArePainted();
        return await TakeSnapshot(localPosition, localRotation, width, height, token);
    }

    /// <summary>One picture after the other.</summary>
    async Task<Picture?> TakeSnapshot(Vector3 localPosition, Quaternion localRotation, int width, int height, CancellationToken token)
    {
        while (!_isSnapshotReady.Value && !token.IsCancellationRequested)
            await Platform.Loop.NextFrame();
        if (token.IsCancellationRequested)
            return null;
        _isSnapshotReady.Value = false;
        try
        {
            using var preparation = new CarVisualSnapshotPreparation(this, localPosition);
            return SnapshotTaker.CreateCameraAndTakeSnapshot(
                localPosition, localRotation, width, height, preparation.BoundingPoints, SnapshotMargin);
        }
        finally
        {
            _isSnapshotReady.Value = true;
        }
    }

    /// <summary>Puts the truck into the studio, and back as it was.</summary>
    sealed class CarVisualSnapshotPreparation : IDisposable
    {
        readonly CarVisuals _carVisuals;
        readonly CarLightEnableStateEnum _carLightEnableState;
        readonly Vector3 _oldPosition;
        readonly Quaternion _oldRotation;
        readonly List<SceneObject> _vehicleLayerSceneObjects = [], _selectedVehicleLayerSceneObjects = [];

        public CarVisualSnapshotPreparation(CarVisuals carVisuals, Vector3 cameraPosition)
        {
            _carVisuals = carVisuals;
            var place = carVisuals.Transform;
            (_oldPosition, _oldRotation) = (place.Position, place.Rotation);
            var studio = IconRenderHelper.Instance;
            studio.TurnFor(cameraPosition);
            place.Position = studio.CarPivot.Position;
            place.Rotation = studio.CarPivot.Rotation * _oldRotation;
            GenerateBoundingPoints();
            _carLightEnableState = carVisuals.CarLightEnableState;
            carVisuals.SetLightEnabledState(CarLightEnableStateEnum.None);
            HelperFunctions.SetLayerRecursive(carVisuals.Object, LayerMasks.SnapshotLayer, LayerMasks.VehicleLayer, _vehicleLayerSceneObjects);
            HelperFunctions.SetLayerRecursive(
                carVisuals.Object, LayerMasks.SnapshotLayer, LayerMasks.SelectedVehicleLayer, _selectedVehicleLayerSceneObjects);
        }

        /// <summary>What the camera must frame, in the world.</summary>
        public List<Vector3> BoundingPoints { get; } = [];

        void GenerateBoundingPoints()
        {
            // The corners of the whole box lie far outside of a sloping hood, so each part counts with its own.
            foreach (var renderer in _carVisuals.CarRenderers)
                if (renderer is { Mesh: { } mesh, Object.IsActive: true })
                    for (var corner = 0; corner < 8; corner++)
                        BoundingPoints.Add(Vector3.Transform(mesh.Bounds.Corner(corner), renderer.Transform.LocalToWorld));
        }

        public void Dispose()
        {
            foreach (var moved in _vehicleLayerSceneObjects)
                moved.Layer = LayerMasks.VehicleLayer;
            foreach (var moved in _selectedVehicleLayerSceneObjects)
                moved.Layer = LayerMasks.SelectedVehicleLayer;
            _carVisuals.SetLightEnabledState(_carLightEnableState);
            (_carVisuals.Transform.Position, _carVisuals.Transform.Rotation) = (_oldPosition, _oldRotation);
        }
    }
}
