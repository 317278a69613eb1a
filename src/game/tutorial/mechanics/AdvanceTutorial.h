#pragma once
// Teaching the kinds of tiles: those that a song has and the player has not met come as pages before it.
#include <queue>

#include "engine/base/OrderedMap.h"
#include "engine/base/math/Math.h"
#include "engine/scene/Asset.h"
#include "game/charts/NoteData.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/session/tutorials/MusicTut.h"

namespace game {

class SignalBus;
using Mechanics = std::vector<MusicTut>;

class AdvanceTutorialConfig : public engine::Asset {
public:
    struct Entry {
        MusicTut mechanic = MusicTut::None;
        std::string page;  // a template; mechanics may share one
        DESCRIBED(Entry, mechanic, page)
    };
    std::vector<Entry> entries;

    std::string PageOf(MusicTut mechanic) const;  // the page that explains a mechanic; empty when it has none
    Mechanics GetTutorialsByAnimation(const Mechanics& list) const;  // one mechanic for each page that they need
    Mechanics GetEncounteredTutorials() const;
    static std::string GetTutorialPrefsKey(MusicTut mechanic);
    static bool HasEncounteredTutorial(MusicTut mechanic);
    DESCRIBED(AdvanceTutorialConfig, entries)
};

struct ShowAdvanceTutorialSignal {
    std::queue<int> MusicTutList;
    NoteList NotesData;
    std::function<void()> OnClose;  // called once, also when nothing is shown
};
struct AdvanceTutorialSetupSignal {};  // the song has mechanics

struct AdvanceTutorialPopupData {
    Mechanics KeysType;
    std::optional<engine::Vec2> TargetScreenPoint = {};  // where the button is that brings the popup back
    bool IsActionPhase = false;                          // it shrinks away instead of just closing
    std::function<void()> OnClose = {};
};

class AdvanceTutorialService {
public:
    AdvanceTutorialService(AdvanceTutorialConfig& config, SignalBus& signalBus);
    void Dispose() const { subscription_.Dispose(); }

    void TryShowManualTutorial() const;  // shows the pages of all that is in the present song
    bool HasSongMechanics() const { return !allSongMechanics_.empty(); }
    void SetButtonScreenPoint(engine::Vec2 point) { buttonScreenPoint_ = point; }

    static Mechanics MechanicsOf(const NoteList& notes);
    static void SaveTutorialStatesImmediately(const Mechanics& shown);

private:
    void OnShowTutorialSignal(const ShowAdvanceTutorialSignal& signal);

    const AdvanceTutorialConfig& config_;
    SignalBus& signalBus_;
    Subscription subscription_;
    std::optional<engine::Vec2> buttonScreenPoint_;
    Mechanics allSongMechanics_;
};

}  // namespace game
