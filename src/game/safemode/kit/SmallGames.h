#pragma once
#include "engine/base/AtLoad.h"

namespace game::safemode {

// The small games by the names that developers type: ./run --game merrowin, and "do game merrowin" in a play script.
class SmallGames {
public:
    // Opens the selector ("selector") or a game's first scene; with a song, goes on into its play. Throws for a name it
    // does not know.
    static void Open(const std::string& game, const std::string& song = {});
    static std::string Names();  // all names, for an error message
    static bool IsKnown(std::string_view game);

    // How a game goes straight into a song or level. In any .cpp of the game:
    //     AT_LOAD(SmallGames::AddPlay("merrowin", &PlaySong));
    // The function throws for a song that it does not know.
    using Play = void (*)(const std::string& song);
    static bool AddPlay(std::string game, Play play);

    // What a game holds outside its scenes goes when the player leaves it. In any .cpp of the game:
    //     AT_LOAD(SmallGames::WhenLeft("quillarc", &ForgetCovers));
    // Assets that its code has loaded from folders of its name need no such function: they are released anyway.
    static bool WhenLeft(std::string game, void (*end)());
    static void Leave(const std::string& game);

    // At the end of the start: what the setting "game" asks for, or the selector when it is the front door. False when
    // the main game comes as usual.
    static bool OpenAtStart();
};

}  // namespace game::safemode
