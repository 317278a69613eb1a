/*
 * Teaches the special tiles of a song before it is played. A signal brings the song's notes and
 * the mechanics to teach; the service works out which mechanics the song has, reduces the list to
 * one per tutorial page, saves them as taught and opens the popup. It also keeps the song's
 * mechanics, so that the button in the play can bring the same pages back. The profile's button
 * instead builds its list from what the preferences hold as met.
 */
#include "game/tutorial/mechanics/AdvanceTutorial.h"

#include "engine/files/Preferences.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/session/tutorials/MusicalizationTut.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

namespace {

constexpr int kBeforeOtherPopups = 100;

// The mechanics, in the order of their pages.
constexpr std::pair<NoteDataType, MusicTut> kRules[] = {
    {NoteDataType::Single_Flick, MusicTut::FlickTile_Tutorial},
    {NoteDataType::Dual_Single_Flick, MusicTut::FlickTile_Tutorial},
    {NoteDataType::Wavy, MusicTut::WavyTile_Tutorial},
    {NoteDataType::Slide, MusicTut::SlideTile_Tutorial},
    {NoteDataType::Trace_Tile, MusicTut::TraceNote_Tutorial},
    {NoteDataType::Spam, MusicTut::SpamTile_Tutorial},
    {NoteDataType::All_Lane_Flick, MusicTut::AllLaneFlickTile_Tutorial},
    {NoteDataType::Big_Tile, MusicTut::BigTile_Tutorial}};

// These are played alike: a player who has seen one of them knows them all.
constexpr MusicTut kFollowed[] = {MusicTut::SlideTile_Tutorial, MusicTut::WavyTile_Tutorial,
                                  MusicTut::TraceNote_Tutorial};

bool IsOn() { return Singleton::FeatureConfig().AdvanceTutorial.IsEnabled(); }

// The song waits for the close, so a popup that never comes counts as closed.
Task<> Show(AdvanceTutorialPopupData data) {
    // The data is taken by value, since callers pass a temporary and do not wait for the task.
    const PopupAnswer answer =
        co_await SV_Root::Instance().LoadPopup(PopupID::AdvanceTutorialPopup, data, true, kBeforeOtherPopups);
    // A popup opened by hand carries no `OnClose`, hence the test.
    if (answer == PopupAnswer::Refused && data.OnClose) data.OnClose();
}

}  // namespace

// --- the configuration

std::string AdvanceTutorialConfig::PageOf(MusicTut mechanic) const {
    const auto entry = std::ranges::find(entries, mechanic, &Entry::mechanic);
    // An empty string means that the mechanic has no page.
    return entry == entries.end() ? "" : entry->page;
}

Mechanics AdvanceTutorialConfig::GetTutorialsByAnimation(const Mechanics& list) const {
    // Starts with the empty name already taken, so mechanics without a page are dropped. Of
    // several that share a page the first in the list stays, and the order is kept.
    std::set<std::string> pages{""};
    Mechanics kept;
    std::ranges::copy_if(list, std::back_inserter(kept),
                         [&](MusicTut one) { return pages.insert(PageOf(one)).second; });
    return kept;
}

Mechanics AdvanceTutorialConfig::GetEncounteredTutorials() const {
    Mechanics seen;
    // The result follows the order of the configuration's entries, not the order in which the
    // player met them.
    for (const Entry& entry : entries) {
        if (HasEncounteredTutorial(entry.mechanic)) seen.push_back(entry.mechanic);
    }
    return GetTutorialsByAnimation(seen);
}

std::string AdvanceTutorialConfig::GetTutorialPrefsKey(MusicTut mechanic) {
    // The key holds the enum's number, such as "music_tut_3" for the value 3. Renumbering
    // `MusicTut` would therefore mix up what players have already seen.
    return "music_tut_" + std::to_string(static_cast<int>(mechanic));
}
bool AdvanceTutorialConfig::HasEncounteredTutorial(MusicTut mechanic) {
    return ThePreferences().Int(GetTutorialPrefsKey(mechanic)) == 1;
}

// --- the service

AdvanceTutorialService::AdvanceTutorialService(AdvanceTutorialConfig& config, SignalBus& signalBus)
    : config_(config), signalBus_(signalBus) {
    subscription_ =
        signalBus.Subscribe<ShowAdvanceTutorialSignal>({this, &AdvanceTutorialService::OnShowTutorialSignal});
}

Mechanics AdvanceTutorialService::MechanicsOf(const NoteList& notes) {
    Mechanics found;
    // Goes through the rules rather than the notes, so the order is that of `kRules`: a song with
    // a slide before a wavy tile still gives wavy first.
    for (const auto& [type, mechanic] : kRules) {
        const bool isInSong = std::ranges::count(notes, type, [](const NotePtr& note) { return note->type; }) > 0;
        // Both flick types lead to the same mechanic, which must be listed once.
        if (isInSong && std::ranges::count(found, mechanic) == 0) found.push_back(mechanic);
    }
    return found;
}

void AdvanceTutorialService::SaveTutorialStatesImmediately(const Mechanics& shown) {
    for (const MusicTut mechanic : shown) {
        RememberAsTaught(mechanic);
        // One mechanic of the group marks the whole group as seen; the others stand for
        // themselves.
        if (std::ranges::count(kFollowed, mechanic) == 0) continue;
        for (const MusicTut other : kFollowed)
            ThePreferences().SetInt(AdvanceTutorialConfig::GetTutorialPrefsKey(other), 1);
    }
    // Written out once, after all the keys are set.
    ThePreferences().Save();
}

void AdvanceTutorialService::OnShowTutorialSignal(const ShowAdvanceTutorialSignal& signal) {
    // Kept for `TryShowManualTutorial`, which may be called at any later time in the play.
    allSongMechanics_ = MechanicsOf(signal.NotesData);
    // The button answers this signal by setting `buttonScreenPoint_`, which goes into the popup's
    // data below, so it has to be fired first.
    if (HasSongMechanics()) signalBus_.Fire(AdvanceTutorialSetupSignal());
    Mechanics unseen;
    // Works on a copy of the queue, because reading it means popping and the signal is const.
    for (std::queue<int> rest = signal.MusicTutList; !rest.empty(); rest.pop())
        unseen.push_back(static_cast<MusicTut>(rest.front()));
    unseen = config_.GetTutorialsByAnimation(unseen);
    // With nothing to teach, the close is reported at once, or the song would go on waiting.
    if (unseen.empty()) return signal.OnClose();
    // Saved before the popup opens, so the mechanics count as taught even if it is refused.
    SaveTutorialStatesImmediately(unseen);
    Show({unseen, buttonScreenPoint_, true, signal.OnClose});
}

// Shows all mechanics of the song, seen or not, and saves nothing.
void AdvanceTutorialService::TryShowManualTutorial() const {
    const Mechanics pages = config_.GetTutorialsByAnimation(allSongMechanics_);
    if (!pages.empty()) Show({pages, buttonScreenPoint_, true});
}

class AdvanceTutorialInstaller : public GameFeatureInstaller {
public:
    Ref<AdvanceTutorialConfig> _config;

    bool CanInstall() const override { return IsOn(); }
    void Install(ContainerBuilder& builder) override {
        GameFeatureInstaller::Install(builder);
        DeclareSignal<ShowAdvanceTutorialSignal>(builder);
        DeclareSignal<AdvanceTutorialSetupSignal>(builder);
        // The service's constructor takes this configuration, so it is registered along with it.
        builder.RegisterInstance(*_config);
        builder.Register<AdvanceTutorialService>(Lifetime::Singleton);
    }
    DESCRIBED(AdvanceTutorialInstaller, _config)
};

// --- the buttons

// In a play: brings back the pages of the song's mechanics. It is seen when there are any.
class AdvanceTutorialButtonController : public Listener, public Injected<AdvanceTutorialButtonController> {
public:
    void Construct(SignalBus* signalBus, AdvanceTutorialService* service) {
        signalBus_ = signalBus, service_ = service;
    }
    void OnClick() const {
        // The service stays null if `Construct` was not called, as when the feature is not
        // installed.
        if (service_) service_->TryShowManualTutorial();
    }
    void SetVisible(bool visible) const {
        // Hides through the canvas group and leaves the entity active, so that it can still
        // receive the setup signal.
        CanvasGroup& group = *Owner().Get<CanvasGroup>();
        group.alpha = visible ? 1 : 0;
        group.interactable = group.blocksTouches = visible;
    }
    DESCRIBED(AdvanceTutorialButtonController, OnClick, SetVisible)

private:
    void OnEnabled() override {
        // Hidden at each enabling until a song with mechanics announces itself.
        SetVisible(false);
        if (service_) Listen<AdvanceTutorialSetupSignal>(signalBus_, {this, &AdvanceTutorialButtonController::OnSetup});
    }
    void OnSetup(const AdvanceTutorialSetupSignal&) {
        // The button's centre in screen pixels, which the service passes on to the popup.
        service_->SetButtonScreenPoint(Canvas::Of(Owner())->ToScreen(RectBox::Need(Owner()).WorldCenter()));
        SetVisible(IsOn());
    }
    SignalBus* signalBus_ = nullptr;
    AdvanceTutorialService* service_ = nullptr;
};

// The profile's button that opens the lessons of all that the player has met.
class AdvanceTutorialProfileController : public Component {
public:
    Ref<Entity> _button;
    Ref<AdvanceTutorialConfig> _config;

    void OnClickTutorialButton() const {
        if (IsOn())
            SV_Root::Instance().LoadPopup(PopupID::AdvanceTutorialPopup,
                                          AdvanceTutorialPopupData{_config->GetEncounteredTutorials()});
    }
    DESCRIBED(AdvanceTutorialProfileController, _button, _config, OnClickTutorialButton)

private:
    // Decided at each enabling, so newly met mechanics count the next time. A mechanic without a
    // page does not bring the button up.
    void OnEnabled() override { _button->SetActive(IsOn() && !_config->GetEncounteredTutorials().empty()); }
};

}  // namespace game
