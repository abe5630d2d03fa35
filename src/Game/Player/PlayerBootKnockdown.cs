namespace Zumel;

/// <summary>Three seconds on the floor after a boot or a slap.</summary>
public class PlayerBootKnockdown : Component
{
    public const float Seconds = 3;

    public bool IsDown { get; private set; }
    public double LastRecoveryTime { get; private set; } = double.NegativeInfinity;
    public Camera? View { get; private set; }

    public static bool TryHit(Controller? player, Vector3 direction) => false;
    public static bool Down(Controller? player) => player.Alive && player.Get<PlayerBootKnockdown>() is { IsDown: true };

    public void ReleaseForCapture(out Vector3 eye, out Quaternion rotation)
    {
        var view = View.IfAlive?.Object ?? Object;
        (eye, rotation) = (view.Position, view.Rotation);
    }
}
