namespace Zumel.Snowman;

public partial class SnowmanKnockoutSequence
{
    /// <summary>Holds the boy still and clears the screen for a film. Disposed, it gives back his view, his body and his hands.</summary>
    public sealed class CinematicScope : IDisposable
    {
        private readonly Controller player;
        private readonly PlayerInventory? inventory;
        private readonly object owner;              // of the lock on his hands, and on him after the end
        private readonly PauseHudVisibility hud = new();
        private readonly HeldBoy held;
        private bool disposed;

        public Camera Camera { get; }

        /// <summary>The canvases below <paramref name="allowedRoot"/> stay on the screen.</summary>
        public CinematicScope(Controller player, PlayerInventory? inventory, object owner, SceneObject allowedRoot)
        {
            this.player = player;
            this.inventory = inventory;
            this.owner = owner;
            Camera = inventory?.View ?? player.Below<Camera>()!;
            held = new(player, Camera);
            held.Freeze();
            inventory?.RefreshSelection();
            hud.Hide(null, allowedRoot);
        }

        public void Dispose()
        {
            if (disposed) return;
            disposed = true;
            hud.Dispose();
            if (GameRunState.IsRunOver) player.IfAlive?.SetCinematicLock(true, owner);     // until the result sheet
            held.Dispose();
            inventory.IfAlive?.UnlockInteractions(owner);
            inventory.IfAlive?.RefreshSelection();
        }
    }
}
