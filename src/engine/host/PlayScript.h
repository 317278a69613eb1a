#pragma once
#include "engine/draw/Pixels.h"

namespace engine {

class Entity;
class Host;
class SceneLoad;

// Plays the game from a file, a line at a time. Places are those of a picture: pixels from its upper left corner.
//
//     scene NAME                         opens a scene; the game itself does not start then
//     wait OBJECT-OR-TYPE [SECONDS]      until there is such an active object or component; 10 seconds at most
//     wait log "..." [SECONDS]           until the journal has such a line after the one last waited for. Of an
//                                        event with two such lines, the second lets the next wait pass at once
//     wait gone OBJECT-OR-TYPE [SECONDS] until there is none
//     wait text "..." [SECONDS]          until it is seen
//     tap OBJECT | tap X Y               waits likewise, until a finger can reach it
//     touch ID down|move|up X Y          a finger of its own
//     swipe X Y X Y SECONDS              a finger goes from one place to the other, and up
//     key NAME down|up | key NAME        without a direction: down, then up. The back key is Escape
//     type "..."                         as on a keyboard
//     run SECONDS                        of the game's time
//     shot FILE.png                      fails on a label that is cut, too large or off the screen, on texts that lie
//                                        over each other, and on an image that has lost its picture (ScreenCheck.h)
//     film FILE.png PICTURES SECONDS     runs so long, and lays small pictures of that time side by side
//     record FILE.wav                    all that sounds from here on
//     expect text "..."                  it can be seen now
//     expect no text "..." | no log "..." | no OBJECT-OR-TYPE
//     expect error "..."                 has been logged by now. Any error that no line of the script names fails it
//     allow error "..."                  may be logged
//     expect log "..." ...               lines that the journal has by now, in this order
//     expect value OBJECT MEMBER VALUE   what an object holds now: Slider.value 0.5, position.x 20
//     set NAME VALUE                     a preference, or a fact of the phone: set phone.network None
//     pause SPAN                         the app goes to the background for 30, 10m, 5h or 2d, and comes back
//     sleep SPAN                         the same, but the phone sleeps meanwhile: only clocks that count that go on
//     focus lost|back                    the keyboard goes to another window, or comes back, of which no game is told
//     frames NUMBER                      from here on so many a second, instead of 60; nothing with a window
//     hitch SECONDS ...                  the next frames take so long; likewise
//     calendar SPAN                      turns the phone's clock by 1d or -3h
//     restart                            ends the game and starts it again, on the same data and phone
//     kill                               ends it at once, without a farewell, and starts it again
//     seed NUMBER                        of chance
//     do NAME ...                        a command of the game; an unknown NAME lists them all
//     repeat NUMBER                      the lines from here to the next "end", so often
//     quit
//
// What has spaces stands in double quotes; what follows # is a remark. Without a window a script begins with the
// seed 1 and, unless it is given a data folder, on Wednesday, 13 January 2027 at 10:00 UTC, in that zone.
class PlayScript {
public:
    PlayScript(const std::string& file, Host& host);  // throws when it cannot be read or has a line that makes no sense
    ~PlayScript();

    bool OpensScene() const;  // by itself, in place of the game's first one
    // Before each frame: does what can be done now. False when there is nothing left to do.
    bool Advance();
    // "sample.play:12: wait Start: not there after 10 s"; empty when all went well.
    const std::string& Failure() const { return failure_; }

private:
    struct Line {
        int number;
        std::vector<std::string> words;
    };
    struct Command;
    enum class Outcome : std::uint8_t { Done, Again };  // after a frame
    static const Command* Find(const Line& line);

    Outcome Scene(const Line& line);
    Outcome Wait(const Line& line);
    Outcome WaitForLog(const Line& line);
    Outcome Tap(const Line& line);
    Outcome Touch(const Line& line);
    Outcome Key(const Line& line);
    Outcome Run(const Line& line);
    Outcome Shot(const Line& line);
    Outcome Film(const Line& line);
    Outcome Record(const Line& line);
    Outcome Expect(const Line& line);
    Outcome Set(const Line& line);
    Outcome Do(const Line& line);
    Outcome Quit(const Line& line);
    Outcome Swipe(const Line& line);
    Outcome TypeIn(const Line& line);
    Outcome Allow(const Line& line);
    Outcome Pause(const Line& line);
    Outcome Sleep(const Line& line);
    Outcome Focus(const Line& line);
    Outcome Frames(const Line& line);
    Outcome Hitch(const Line& line);
    Outcome Calendar(const Line& line);
    Outcome Restart(const Line& line);
    Outcome Kill(const Line& line);
    Outcome Seed(const Line& line);
    void FailOnErrors();

    Pixels Capture();
    Outcome AskAgain(double seconds, const std::string& why) const;  // throws when the time is up

    std::string file_;
    Host& host_;
    std::vector<Line> lines_;
    std::size_t next_ = 0;
    std::size_t linesRead_ = 0;     // of the journal, by `wait log`
    std::size_t linesChecked_ = 0;  // of the journal, for errors
    std::vector<std::string> namedErrors_;
    double since_ = -1;  // when the current line began
    int frames_ = 0;     // to let pass before the next one
    double calendarOff_ = 0;
    std::shared_ptr<SceneLoad> load_;
    std::vector<Pixels> film_;
    std::string failure_;
};

}  // namespace engine
