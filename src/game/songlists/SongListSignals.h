#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class ContainerBuilder;
class ISongCardBase;
class ScrollerController;

// A song card was tapped.
struct OnClickSongCardSignal {
    int SongId = 0;
    bool IsExpanded = false;
    const ScrollerController* List = nullptr;  // the one whose row the card is; null for a card by itself, as in popups
};

// A card plays its unlock effect and wants the player's eye.
struct SongCardFocusVisualSignal {
    engine::Ref<ISongCardBase> SongCard;
    float Duration = 0;  // seconds
    engine::Delegate<void()> OnComplete = {};
};

// Asks the list on the screen to open a song's card and scroll to it.
struct ScrollToSongCardAnimSignal {
    int SongId = 0;
    float Duration = 0;  // seconds
    engine::Delegate<void()> OnStart = {}, OnComplete = {}, OnNotFound = {};
};

// Tells the large button on home which song it plays now: the next one in turn, or the one whose card was opened.
struct QuickPlaySongChangeSignal {
    SongPtr FirstSongInCurrentList;  // null while the song of the day is to be chosen
    int CurrentExpandedSongID = -1;
};

struct QuickPlayButtonVisualsChangeSignal {
    bool IsNextButtonVisuals = false;
};

struct QuickPlayButtonVisibilityChangeSignal {
    bool IsVisible = false;
};

// Declares all of the above for every scene and popup. A scene that wants one to itself declares it again.
void DeclareSongListSignals(ContainerBuilder& builder);

}  // namespace game
