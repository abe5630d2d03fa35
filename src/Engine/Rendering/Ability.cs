namespace Zumel.Engine;

/// <summary>What a shader must be able to do for the thing at hand.</summary>
[Flags]
internal enum Ability
{
    None = 0, Skinned = 1, Sways = 2, Textured = 4, CutOut = 8, Blended = 16, Gloss = 32, Additive = 64,
    Stretched = 128,        // not alike along all axes
    Near = 256,             // lamps or people are close
    Windows = 512,          // lit ones are close
    Depth = 1024,           // from here on nothing a material's own programs are told apart by
    InWorld = 2048,
}
