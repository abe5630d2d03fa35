namespace Zumel.Snowman;

public partial class SnowmanKnockoutSequence
{
    /// <summary>Holds the boy still and clears the screen for a film. Disposed, it gives back his view, his body and his hands.</summary>
    public sealed class CinematicScope : IDisposable
    {
        private readonly Controller player;
        private readonly PlayerInventory? inventory;
        private readonly object owner;              // of the lock on his hands
        private readonly PauseHudVisibility hud = new();
        private readonly bool kinematic;
        private readonly bool gravity;
        private readonly bool interpolation;
        private readonly Vector3 eye;
        private readonly Quaternion eyeRotation;
        private readonly float fov;
        private readonly float near;
        private bool disposed;

        public Camera? Camera { get; }

        /// <summary>The canvases below <paramref name="allowedRoot"/> stay on the screen.</summary>
        public CinematicScope(Controller player, PlayerInventory? inventory, object owner, SceneObject allowedRoot)
        {
            this.player = player;
            this.inventory = inventory;
            this.owner = owner;
            Camera = inventory?.View ?? player.Below<Camera>();
            if (Camera != null)
            {
                eye = Camera.Object.LocalPosition;
                eyeRotation = Camera.Object.LocalRotation;
                fov = Camera.FieldOfView;
                near = Camera.Near;
            }
            kinematic = player.Body.IsKinematic;
            gravity = player.Body.HasGravity;
            interpolation = player.Body.IsSmooth;

            player.SetCinematicLock(true, this);
            player.Body.Velocity = default;
            player.Body.AngularVelocity = default;
            SetBody(isKinematic: true, hasGravity: false, isSmooth: false);
            inventory?.RefreshSelection();
            hud.Hide(null, allowedRoot);
        }

        private void SetBody(bool isKinematic, bool hasGravity, bool isSmooth)
        {
            player.Body.IsKinematic = isKinematic;
            player.Body.HasGravity = hasGravity;
            player.Body.IsSmooth = isSmooth;
        }

        public void Dispose()
        {
            if (disposed) return;
            disposed = true;
            hud.Dispose();
            if (Camera.Alive)
            {
                Camera.Object.LocalPosition = eye;
                Camera.Object.LocalRotation = eyeRotation;
                Camera.FieldOfView = fov;
                Camera.Near = near;
            }
            if (player.Alive) SetBody(kinematic, gravity, interpolation);
            if (GameRunState.Active is not { IsFinished: true }) player.IfAlive?.SetCinematicLock(false, this);
            inventory.IfAlive?.UnlockInteractions(owner);
            inventory.IfAlive?.RefreshSelection();
        }
    }
}
