using Zumel.Cutscenes;
using Zumel.Interface;

namespace Zumel.World;

/// <summary>The film that opens a run.</summary>
internal static class IntroObjects
{
    public static void Build(Estate estate) => estate.Scene.Create("Intro").Add(new DaruzIntro { catalog = ZumelSkinCatalog.Load() });
}
