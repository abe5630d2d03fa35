namespace Zumel.Progression;

/// <summary>How each ending is reached, step by step.</summary>
public static class EndingHintCatalog
{
    private static readonly Dictionary<EndingId, (string Ru, string En)[]> steps = new()
    {
        [EndingId.None] = [],
        [EndingId.Expelled] =
        [
            ("А если разозлить Вуню так, чтобы он сам меня выгнал?",
                "What if I make Dad so mad that he kicks me out?"),
            ("Доведи настроение Вуни до нуля. Чередуй разные пакости, одних снежков мало.",
                "Bring Dad’s mood down to zero. Mix up your pranks. Snowballs alone won’t do it."),
        ],
        [EndingId.BestMood] =
        [
            ("А если вести себя хорошо? Может, Вуня сам отпустит меня гулять?",
                "Maybe if I behave, Dad will let me go out to play?"),
            ("Подними настроение Вуни до максимума. Чисти дорожки, готовь обед, топи баню и выполняй поручения вовремя.",
                "Max out Dad’s mood. Clear the paths, cook lunch, heat the bathhouse and finish his errands on time."),
        ],
        [EndingId.BackGate] =
        [
            ("За домом есть калитка. За ней как раз та горка, где катаются ребята.",
                "There’s a gate behind the house. The kids are sledding just beyond it."),
            ("Найди тряпку, лопату, гвоздодёр, плоскогубцы, ведро и маслёнку. Работай, пока Вуня не видит.",
                "Find a rag, a shovel, a crowbar, pliers, a bucket and an oil can. Work while Dad’s away."),
            ("Сними колокольчик, расчисти снег, вытащи четыре гвоздя и перекуси проволоку. "
                + "Вскипяти воду на плите, отогрей засов и смажь петли.",
                "Remove the bell, clear the snow, pull four nails and cut the wire. "
                + "Boil water on the stove, thaw the bolt and oil the hinges."),
        ],
        [EndingId.Car] =
        [
            ("Натопи баню и дождись, когда Вуня пойдёт париться. Обыщи его одежду в предбаннике и забери ключ от Жигулей.",
                "Heat the bathhouse and wait until Dad goes into the steam room. "
                + "Search his clothes in the changing room and take the car key."),
            ("Чтобы Вуня не остановил машину, отвлеки его собакой. Накорми её борщом, а затем перекуси цепь плоскогубцами.",
                "Distract Dad with the dog so he can’t stop the car. Feed her borscht, then cut the chain with pliers."),
            ("Как только собака отвлечёт Вуню, беги в гараж. "
                + "Садись за руль, возьми ключ в руку и нажми «Завести», пока Вуня занят собакой.",
                "As soon as the dog distracts Dad, run to the garage. "
                + "Get behind the wheel, hold the key and press Start while Dad is busy with the dog."),
        ],
        [EndingId.LivingSnowman] =
        [
            ("Слепи четыре маленьких снежка. "
                + "Выбери снежок в инвентаре, наведи прицел на свободный участок снега и нажми «Слепить снежный шар». "
                + "Кати его, пока он не вырастет.",
                "Make four small snowballs. "
                + "Select a snowball in your inventory, aim at a clear patch of snow and choose the option to make a large snowball. "
                + "Roll it until it grows."),
            ("Скатай три больших кома и поставь их друг на друга. Добавь морковку и две ветки. "
                + "Чтобы оживить снеговика, понадобится свиток с заклинанием.",
                "Stack three large snowballs. Add a carrot and two branches. You’ll need a magic scroll to bring the snowman to life."),
            ("Найди золотой ключ в одном из нижних отделений серванта. Досками и молотком почини лестницу на чердак. "
                + "Открой там клетку ключом. Попугай принесёт свиток. Оживи снеговика и выбери «Выбраться на свободу».",
                "Find the golden key in a lower compartment of the sideboard. Repair the attic ladder with boards and a hammer. "
                + "Unlock the cage upstairs. The parrot will bring a scroll. Bring the snowman to life and ask him to help you escape."),
        ],
    };

    /// <summary>By the number of the ending.</summary>
    public static readonly (string Ru, string En)[][] Steps = [.. Enum.GetValues<EndingId>().Select(id => steps[id])];

    public static int Count(int id) => EndingCatalog.Valid(id) ? Steps[id].Length : 0;

    /// <summary>No hint has to be earned.</summary>
    public static int Available(int id) => Count(id);

    public static string Read(int id, int index) =>
        AchievementCatalog.Text($"ending_hint_{id}_{index + 1}", Steps[id][index].Ru, Steps[id][index].En);
}
