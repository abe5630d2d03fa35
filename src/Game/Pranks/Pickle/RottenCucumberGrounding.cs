namespace Zumel.Inventory;

public class RottenCucumberGrounding : LooseInventoryItemGrounding;
