namespace Zumel.Cutscenes;

public partial class BestMoodCutscene
{
    /// <summary>A copy of a figure that only its film poses.</summary>
    internal sealed class Actor
    {
        private static readonly DadLook smile = new(Smile: 100);

        public readonly SceneObject root;
        public readonly Skeleton rig;
        public readonly FilmFace face;
        private readonly (MotionClip Clip, float Time, float Weight)[] tracks;

        public Actor(SceneObject template, SceneObject parent, float scale, bool isDad, MotionClip[] clips)
        {
            root = template.Clone(parent);
            root.LocalScale = new(scale);
            rig = root.Below<Skeleton>(inactiveToo: true) ?? throw new InvalidDataException($"{template.Name} has no skeleton.");
            if (isDad) DaruzIntro.DressActor(root);
            face = new(root);
            tracks = Array.ConvertAll(clips, clip => (clip, 0f, 0f));
        }

        public SceneObject? Bone(Bone bone) => rig.Find(bone);
        public Limb Arm(bool left) => rig.Arm(left);

        /// <summary>
        /// Plays one clip alone, or with <paramref name="solo"/> below 0 a mix: the second clip by <paramref name="walking"/>,
        /// the third by <paramref name="holding"/>, the first by what is left. He smiles, unless his face is shown another look afterwards.
        /// </summary>
        public void Pose(Vector3 point, float yaw, float time, float open, float walking, float holding, int solo)
        {
            root.Place(point, Rotation.Euler(0, yaw, 0));
            for (var i = 0; i < tracks.Length; i++)
            {
                var mixed = i switch { 0 => 1 - walking - holding, 1 => walking, _ => holding };
                tracks[i].Weight = solo < 0 ? mixed : i == solo ? 1 : 0;
                tracks[i].Time = Maths.Wrap(time, tracks[i].Clip.Length);
            }
            rig.Apply(tracks);
            face.Show(smile, open);
        }
    }
}
