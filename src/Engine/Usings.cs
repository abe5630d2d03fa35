global using Steps = System.Collections.Generic.IEnumerator<Zumel.Engine.Wait>;
