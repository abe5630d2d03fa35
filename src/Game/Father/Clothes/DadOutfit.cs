namespace Zumel.Leisure;

public enum DadOutfit { Winter, House, Bath }
