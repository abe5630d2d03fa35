namespace Zumel.Tests.Pictures;

/// <summary>The music stick flies into the radio, as the boy sees it; later the father ends the music in his own way.</summary>
internal sealed class CarRadioStrip : Strip
{
    protected override void Play()
    {
        Begin();
        Mood.SetMood(80);
        SendToGarage(DadGarageTask.Music);
        Game.Until(() => Dad.Phase == DadPhase.Resting, within: 60);
        GiveBoy(CarRadioPrank.FlashItemId);
        LookAtTheRadio();
        Shoot();
        Game.Press(Key.E);
        Game.Seconds(0.2f);
        Shoot(2, apart: 0.5f);
        PutBoy(Yard.Meadow);
        Watch(new(41.3f, 2.6f, -15.8f), new(43.1f, 2.1f, -12), 56);
        foreach (var share in (float[])[0.18f, 0.35f, 0.6f]) ShootAt("GarageRadioOff", share);
    }
}
