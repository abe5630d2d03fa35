using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>What the player did since the last frame.</summary>
public static class Input
{
    private const int KeyCount = (int)Key.MouseMiddle + 1;

    [Flags] private enum Change : byte { None = 0, Pressed = 1, Released = 2, Repeated = 4 }

    private static readonly bool[] held = new bool[KeyCount];
    private static readonly Change[] now = new Change[KeyCount];
    private static readonly Change[] coming = new Change[KeyCount];
    private static readonly List<Finger> fingers = [];
    private static readonly List<Touch> touches = [];
    private static Vector2 comingMove;
    private static Vector2 comingPosition;
    private static Vector2? clickedAt;              // in a slow frame the mouse may have moved on since
    private static float comingWheel;
    private static string comingText = "";
    private static bool isMouseLocked;

    public static bool IsHeld(Key key) => held[(int)key];
    public static bool WasPressed(Key key) => (now[(int)key] & Change.Pressed) != 0;
    public static bool WasReleased(Key key) => (now[(int)key] & Change.Released) != 0;

    /// <summary>Held so long that the system repeats it, or pressed: for keys that edit text.</summary>
    internal static bool WasTyped(Key key) => (now[(int)key] & (Change.Pressed | Change.Repeated)) != 0;

    /// <summary>What the player reads on a letter's key: a key is known by its place, and in W's place a French keyboard has a Z.</summary>
    public static string LetterOn(Key key) => KeyMap.LetterOn(key);

    /// <summary>Another one when the player has changed the letters on his keys.</summary>
    public static int Layout { get; private set; }

    /// <summary>True once for each press: afterwards nobody else sees it.</summary>
    public static bool Take(Key key)
    {
        if (!WasPressed(key)) return false;
        now[(int)key] &= ~Change.Pressed;
        return true;
    }

    /// <summary>In pixels, y up; also while the mouse is locked.</summary>
    public static Vector2 MouseMove { get; private set; }
    public static Vector2 MousePosition { get; private set; }
    public static float Wheel { get; private set; }
    public static string Typed { get; private set; } = "";
    public static ReadOnlySpan<Touch> Touches => CollectionsMarshal.AsSpan(touches);

    /// <summary>Hidden and held in the window. The system may free it, as when the focus is lost: then a click takes it back.</summary>
    public static bool IsMouseLocked
    {
        get => isMouseLocked;
        set
        {
            if (value == isMouseLocked) return;
            isMouseLocked = value;
            Window.LockMouse(value);
        }
    }

    internal static void Reset()
    {
        Array.Clear(held);
        Array.Clear(now);
        Array.Clear(coming);
        fingers.Clear();
        touches.Clear();
        comingPosition = MousePosition = App.IsPhone ? new(-1) : new(Screen.Width / 2f, Screen.Height / 2f);     // a phone has no mouse
        comingMove = default;
        comingWheel = 0;
        comingText = "";
        isMouseLocked = false;
        BeginFrame();
    }

    internal static void BeginFrame()
    {
        coming.CopyTo(now, 0);
        Array.Clear(coming);
        MouseMove = comingMove;
        MousePosition = clickedAt ?? comingPosition;
        Wheel = comingWheel;
        Typed = comingText;
        clickedAt = null;
        comingMove = default;
        comingWheel = 0;
        comingText = "";

        touches.Clear();
        for (var i = 0; i < fingers.Count; i++)
        {
            touches.Add(fingers[i].Take());
            if (touches[^1].Phase >= TouchPhase.Ended) fingers.RemoveAt(i--);
        }
    }

    // What follows is told by the window or a test, at any time between two frames.

    internal static void Turn(Key key, bool isDown)
    {
        if (key == Key.None || held[(int)key] == isDown) return;
        held[(int)key] = isDown;
        coming[(int)key] |= isDown ? Change.Pressed : Change.Released;
        if (key < Key.MouseLeft) return;
        clickedAt = comingPosition;
        if (isDown && isMouseLocked) Window.LockMouse(true);
    }

    internal static void ChangeLayout() => Layout++;
    internal static void Repeat(Key key) => coming[(int)key] |= Change.Repeated;
    internal static void MoveMouse(Vector2 move) => comingMove += move;
    internal static void PointAt(Vector2 place) => comingPosition = place;
    internal static void Scroll(float lines) => comingWheel += lines;
    internal static void Type(string text) => comingText += text;

    internal static void Touch(long system, TouchPhase phase, Vector2 place)
    {
        var finger = fingers.Find(f => f.System == system && !f.HasLeft);
        if (finger == null)
        {
            if (phase != TouchPhase.Began) return;
            var id = 1;
            while (fingers.Exists(f => f.Id == id)) id++;
            fingers.Add(finger = new(id, system, place));
        }
        finger.Place = place;
        if (phase >= TouchPhase.Ended) finger.End = phase;
    }

    /// <summary>Whatever is held will be let go elsewhere.</summary>
    internal static void ReleaseAll()
    {
        for (var key = Key.None; (int)key < KeyCount; key++) Turn(key, false);
        foreach (var finger in fingers) finger.End ??= TouchPhase.Cancelled;
    }

    private sealed class Finger(int id, long system, Vector2 place)
    {
        public readonly int Id = id;
        public readonly long System = system;
        public Vector2 Place = place;
        public TouchPhase? End;

        private Vector2 shown = place;
        private bool hasBegun;

        public bool HasLeft => End != null;

        /// <summary>One that came and went between two frames is still seen to begin and then to end.</summary>
        public Touch Take()
        {
            if (!hasBegun)
            {
                hasBegun = true;
                return new(Id, TouchPhase.Began, shown, default);       // where it landed: it may have moved on since
            }
            var move = Place - shown;
            shown = Place;
            return new(Id, End ?? (move == default ? TouchPhase.Still : TouchPhase.Moved), Place, move);
        }
    }
}
