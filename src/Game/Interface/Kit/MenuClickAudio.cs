/*
 * Plays the click through one speaker on the button's canvas, made at the first click and shared
 * from then on; a button without a canvas stays silent.
 */
namespace Zumel.Interface;

/// <summary>The click of the menus, also heard in a pause.</summary>
public class MenuClickAudio : Component
{
    private const float Volume = 0.22f;

    private Speaker? source;

    public static void Play(UiComponent button) => button.Canvas?.Object.GetOrAdd<MenuClickAudio>().Click();

    public void Click()
    {
        if (Resources.Load<SoundClip>("sounds/UI/MenuClick") is not { } clip) return;
        source ??= Object.Add(new Speaker { Space = 0, IgnoresPause = true, Volume = Volume });
        source.PlayOnce(clip);
    }
}
