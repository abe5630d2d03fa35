using Language = Zumel.Interface.LangController.Language;

namespace Zumel.Interface;

/// <summary>
/// Why the game cannot start or go on. The tables may be what is missing, so these few sentences stand here; the English ones are the engine's.
/// </summary>
internal static class StartTexts
{
    public static string? Of(StartFault fault) => (fault, LangController.Preferred) switch
    {
        (StartFault.Graphics, Language.Rus) => "Игре нужен OpenGL 3.3, а драйвер видеокарты его не даёт. Обычно помогает новый драйвер.",
        (StartFault.Graphics, Language.Portuguese) => "O jogo precisa do OpenGL 3.3, que o driver de vídeo não oferece. Um driver novo costuma resolver.",
        (StartFault.Graphics, Language.Spanish) => "El juego necesita OpenGL 3.3 y el controlador gráfico no lo ofrece. Suele bastar con un controlador nuevo.",
        (StartFault.Graphics, Language.Turkish) => "Oyun için OpenGL 3.3 gerekiyor, ekran kartı sürücüsünde yok. Yeni bir sürücü genellikle işe yarar.",
        (StartFault.Graphics, Language.Indonesian) => "Game ini butuh OpenGL 3.3, tetapi driver grafis tidak menyediakannya. Driver baru biasanya membantu.",
        (StartFault.Graphics, Language.German) => "Das Spiel braucht OpenGL 3.3, und der Grafiktreiber kann es nicht. Meist hilft ein neuer Treiber.",
        (StartFault.Graphics, Language.Polish) => "Gra wymaga OpenGL 3.3, a sterownik karty graficznej go nie ma. Zwykle pomaga nowy sterownik.",

        (StartFault.Files, Language.Rus) => "Файлы игры пропали или повреждены. Распакуй её заново, целиком.",
        (StartFault.Files, Language.Portuguese) => "Arquivos do jogo sumiram ou estão danificados. Extraia o jogo inteiro de novo.",
        (StartFault.Files, Language.Spanish) => "Faltan archivos del juego o están dañados. Vuelve a extraer el juego entero.",
        (StartFault.Files, Language.Turkish) => "Oyunun bazı dosyaları eksik ya da bozuk. Oyunun tamamını yeniden çıkar.",
        (StartFault.Files, Language.Indonesian) => "Ada file game yang hilang atau rusak. Ekstrak ulang seluruh game.",
        (StartFault.Files, Language.German) => "Dateien des Spiels fehlen oder sind beschädigt. Entpacke es noch einmal ganz.",
        (StartFault.Files, Language.Polish) => "Brakuje plików gry albo są uszkodzone. Rozpakuj całą grę jeszcze raz.",

        (StartFault.AlreadyRunning, Language.Rus) => "Игра уже запущена. Двух вунь сразу не выдержит никто.",
        (StartFault.AlreadyRunning, Language.Portuguese) => "O jogo já está aberto. Dois papais de uma vez ninguém aguenta.",
        (StartFault.AlreadyRunning, Language.Spanish) => "El juego ya está abierto. Dos papás a la vez no los aguanta nadie.",
        (StartFault.AlreadyRunning, Language.Turkish) => "Oyun zaten açık. Aynı anda iki babaya kimse dayanamaz.",
        (StartFault.AlreadyRunning, Language.Indonesian) => "Game sudah berjalan. Dua Ayah sekaligus, siapa yang tahan?",
        (StartFault.AlreadyRunning, Language.German) => "Das Spiel läuft schon. Zwei Papas auf einmal hält keiner aus.",
        (StartFault.AlreadyRunning, Language.Polish) => "Gra jest już uruchomiona. Dwóch tatusiów naraz nikt nie wytrzyma.",

        (StartFault.Crashed, Language.Rus) => "Игра сломалась. Отправь её авторам файл log.txt: по нему видно, что случилось.",
        (StartFault.Crashed, Language.Portuguese) => "O jogo parou de funcionar. Envie aos autores o arquivo log.txt: ele mostra o que aconteceu.",
        (StartFault.Crashed, Language.Spanish) => "El juego ha dejado de funcionar. Envía a sus autores el archivo log.txt: muestra lo que ha pasado.",
        (StartFault.Crashed, Language.Turkish) => "Oyun çöktü. Yapımcılarına log.txt dosyasını gönder: ne olduğu orada yazıyor.",
        (StartFault.Crashed, Language.Indonesian) => "Game berhenti karena kesalahan. Kirim file log.txt ke pembuatnya: di situ tertulis apa yang terjadi.",
        (StartFault.Crashed, Language.German) => "Das Spiel ist abgestürzt. Schick seinen Machern die Datei log.txt: Darin steht, was passiert ist.",
        (StartFault.Crashed, Language.Polish) => "Gra przestała działać. Wyślij jej twórcom plik log.txt: widać w nim, co się stało.",
        _ => null,
    };
}
