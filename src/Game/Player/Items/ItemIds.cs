namespace Zumel.World;

/// <summary>The ids of all that can be carried, as the plan of the estate, the models and the pictures have them.</summary>
internal static class ItemIds
{
    // Firewood
    public const string Firewood = "firewood";

    // Snow
    public const string SnowballMaker = "snowball_maker";
    public const string Snowball = "snowball";
    public const string SnowBoulder = "snow_boulder";
    public const string SnowShovel = "snow_shovel";

    // Garden and kitchen
    public const string Potato = "potato";
    public const string Beetroot = "beetroot";
    public const string Onion = "grown_onion";
    public const string Cabbage = "cabbage";
    public const string Carrot = "carrot";
    public const string CarrotSeeds = "carrot_seeds";
    public const string BeetrootSeeds = "beetroot_seeds";

    // Snowman
    public const string Stick = "stick";
    public const string Branch = "branch";

    // Well
    public const string EmptyBucket = "well_bucket_empty";
    public const string FullBucket = "well_bucket_water";

    // Ladder
    public const string Board = "repair_board";
    public const string Hammer = "hammer";

    // Back gate
    public const string Crowbar = "gate_crowbar";
    public const string Pliers = "chain_pliers";
    public const string OilCan = "oil_can";
    public const string Rag = "gate_rag";

    // Garage help
    public const string Screwdriver = "garage_help_screwdriver";
    public const string File = "garage_help_file";
    public const string Drill = "garage_help_drill";
    public const string Spanner10 = "garage_help_spanner_10";
    public const string Spanner13 = "garage_help_spanner_13";
    public const string Spanner17 = "garage_help_spanner_17";

    // Car theft
    public const string CarKey = "car_key";

    // Parrot
    public const string CageKey = "cage_key";

    // Car radio
    public const string MusicStick = "car_music_usb";

    // Dog
    public const string EmptyDish = "dog_bowl";
    public const string FullDish = "dog_borscht";

    // Poop
    public const string Poop = "toilet_poop";

    // Pickle
    public const string RottenPickle = "rotten_pickle";

    // Firework
    public const string Rocket = "firework_rocket";

    // Cushion
    public const string WhoopeeCushion = "whoopee_cushion";

    // Living snowman
    public const string Spell = "snowman_spell";

    // Errands
    public const string Remote = "care_remote";
    public const string Towel = "care_towel";
    public const string ToiletPaper = "care_toilet_paper";
}
