// The views of the mission packs. They read QuestManager, and never change a quest.
#include <fmt/format.h>

#include "engine/input/Pointer.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/ads/banners/BannerLayout.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/actions/ActionSystem.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/kit/utilities/Contains.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/QuestManager.h"
#include "game/ui/popups/Dialog.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

using enum QuestType;

// Decides two things: the icon group of a row, and in ButtonDirect that the row changes no scene.
bool IsBattle(QuestType type) { return type == PlayQuickMatch || type == WinQuickMatch || type == PlayCustomMatch; }

// A type that is in neither group, a newly added one too, falls through to the achievement icon.
const char* IconGroupOf(QuestType type) {
    constexpr std::array kSongQuests{PlaySong,          PlaySongCrown,          PlayNewSong,
                                     ReachAny3Stars,    HaveSongsInArtistAlbum, Wishlist,
                                     PlayNewSongInDays, PlayHotTagSong,         PlayNewTagSong};
    return IsBattle(type) ? "BattleQuest" : Contains(kSongQuests, type) ? "SongQuest" : "AchievementQuest";
}

// Answers a copy, empty when there is no pack. The shared pointers in it keep the quests alive for
// a caller that waits between them, as Transition does.
std::vector<std::shared_ptr<Quest>> ActiveQuests() {
    const auto& pack = QuestManager::Instance().ListPlayerQuests();
    return pack ? pack->quests : std::vector<std::shared_ptr<Quest>>();
}

}  // namespace

// A row that shows one mission, and leads to where it can be done.
class QuestItemView : public engine::Component {
public:
    engine::Ref<VisualState> backgroundState, imageState;
    engine::Ref<engine::Label> textQuestName, textQuestDesc, textCounter;
    engine::Ref<engine::ProgressBar> sliderProgress;
    engine::Ref<engine::Entity> snow, fullEffect;
    engine::Delegate<void(const std::string& description, engine::Entity& beside)> showDesc;

    // Has to come before ButtonDirect and ShowInfo, which read the quest kept here. The quest must
    // not be null.
    void Set(std::shared_ptr<Quest> shown) {
        quest_ = std::move(shown);
        if (snow) snow->SetActive(ConfigManager::Instance().GameConfigsFrb().showXmasHat2);
        textQuestName->SetText(quest_->GetName(true));
        textQuestDesc->SetText(quest_->IsCompleted() ? "" : quest_->GetDescription());
        textCounter->SetText(quest_->GetProgressText());
        sliderProgress->Set(quest_->GetProgress());
        // An INVALID quest leaves the icon as it was.
        if (quest_->questType != INVALID) imageState->SetState(IconGroupOf(quest_->questType));
        backgroundState->SetState(quest_->IsCompleted() ? 1 : 0);
    }
    // Touches the bar and the background alone; the texts from Set stay. Transition can then fill
    // the bar from zero.
    void ShowEmpty() const {
        sliderProgress->Set(0);
        backgroundState->SetState(0);
    }
    // Once its bar has moved to the end.
    void ShowFull() const {
        backgroundState->SetState(1);
        // Switched off first, so that an effect still active from an earlier time starts anew.
        fullEffect->SetActive(false);
        fullEffect->SetActive(true);
    }
    // An artist quest opens that artist's page, other quests outside battle go to the home scene,
    // and battle quests stay where they are and are just logged.
    void ButtonDirect() const {
        const char* category = "Onlinemode";
        if (quest_->questType == HaveSongsInArtistAlbum) {
            category = "Discovery";
            ScenePopupTracking::StoreCurrentScene("DISCOVERY");
            // Doubled braces come out as single ones: for the value 7 the path is
            // DISCOVERY/ARTIST/7. Without a value the path ends at the slash.
            ActionSystem::ExecuteAction(fmt::format(R"({{"type":"NAVIGATE","param":{{"path":"DISCOVERY/ARTIST/{}"}}}})",
                                                    quest_->valueForQuest.value_or("")));
        } else if (!IsBattle(quest_->questType)) {
            category = "Mainmenu";
            ScenePopupTracking::StoreCurrentScene("HOME");
            MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::HOME});
        }
        // The cycle counts from 0, the logged pack from 1.
        const int pack = PlayerDataService::Instance().GetPlayerData().questCycle + 1;
        AnalyticsHelper::LogQuestClick(static_cast<int>(quest_->questType), pack, category, quest_->GetProgress());
    }
    void ShowInfo() const {
        if (showDesc) showDesc(quest_->GetDescription(), Owner());
    }
    DESCRIBED(QuestItemView, backgroundState, imageState, textQuestName, textQuestDesc, textCounter, sliderProgress,
              snow, fullEffect, ButtonDirect, ShowInfo)

private:
    std::shared_ptr<Quest> quest_;
};

// Keeps a row for each mission of the active pack below its object.
class QuestList : public engine::Component {
public:
    engine::Ref<engine::Entity> row;
    // Chooses the message to listen to, once, in OnCreated; a later change has no effect. With
    // true, an UpdateQuest message puts the bars at their current values at once, which leaves
    // ResultQuestUI nothing to slide.
    bool followsChanges = true;

    // Row i shows quest i, and Transition relies on the same order among the child objects.
    std::vector<QuestItemView*> Refresh() const {
        const auto quests = ActiveQuests();
        const auto rows = FillWithCells<QuestItemView>(Owner(), *row, quests.size());
        for (std::size_t i = 0; i < rows.size(); ++i) rows[i]->Set(quests[i]);
        return rows;
    }
    DESCRIBED(QuestList, row, followsChanges)

private:
    void OnCreated() override {
        Refresh();
        messages_.Add(followsChanges ? MessageBusType::UpdateQuest : MessageBusType::UpdateQuestPack,
                      {*this, [this](const Message&) { Refresh(); }});
    }
    MessageSubscriptions messages_;
};

// The panel that slides in from the top, moves the missions' bars to where they stand now, and leaves again.
class ResultQuestUI : public SVView, public engine::IBeginDrag, public engine::IDrag {
public:
    engine::Ref<engine::RectBox> rectTransform;
    engine::Ref<QuestList> missions;
    engine::Ref<engine::Entity> buttonClaim;

    // Puts the panel at its hidden place before the slide starts. Pivot y 0 lays its lower edge on
    // the anchored position; Slide later turns that to 1, the upper edge.
    void OnSet(const engine::Any&) override {
        rectTransform->SetPivot({0.5f, 0});
        rectTransform->SetAnchoredPosition({0, BannerLayout::BannerHeight()});
        // Cleared at the opening and not at the end, so a change flagged while the panel is up
        // stays flagged.
        QuestManager::Instance().isChanged = false;
        // The first opening fills the rows and then empties their bars. Later ones skip this,
        // because a refresh here would move the bars before they can be seen moving.
        if (!std::exchange(wasShown_, true)) {
            for (const QuestItemView* row : missions->Refresh()) row->ShowEmpty();
        }
        Run(Transition());
    }
    // Hides the button until the next Refresh, which sets it again from the state of the pack.
    void ButtonClaim() const { buttonClaim->SetActive(false); }
    DESCRIBED(ResultQuestUI, rectTransform, missions, buttonClaim, ButtonClaim)

private:
    static constexpr double kStep = 0.5;

    // An upward drag sends the panel away early. Bars that have not moved yet are put right by the
    // Refresh in Leave.
    void OnBeginDrag(const engine::PointerEvent& event) override {
        if (event.moved.y > 0) Run(Leave(0.3));
    }
    // Nothing follows the pointer; the start of the drag alone decides.
    void OnDrag(const engine::PointerEvent&) override {}
    // Keeps one routine going at a time. If Transition ran on after a drag, it would reach its own
    // Leave and announce and close a second time.
    void Run(engine::Routine routine) {
        running_.End();
        running_ = StartStep(std::move(routine));
    }
    void Refresh() const {
        missions->Refresh();
        const auto& pack = QuestManager::Instance().ListPlayerQuests();
        buttonClaim->SetActive(pack && pack->IsCompleted());
    }
    void Slide(float pivot, float y, double seconds) const {
        engine::RectBox& box = *rectTransform;
        // A slide that is still going would pull against the new one. The new one starts from
        // where the box stands, so a drag in the middle causes no jump.
        engine::TheTweens().Kill(box);
        engine::TweenOf<float>(
            box, [&box] { return box.Pivot().y; }, [&box](const float& p) { box.SetPivot({0.5f, p}); }, pivot, seconds);
        engine::SlideTo(box, {0, y}, seconds);
    }

    // Takes half a second to slide in, half a second for each mission, two seconds of rest and
    // half a second to leave: 4.5 seconds for three missions.
    engine::Routine Transition() {
        Slide(1, -20, kStep);
        co_await engine::Seconds(kStep);
        const auto quests = ActiveQuests();
        // Bounded by both counts, since the rows may still be those of an earlier pack of another
        // size.
        for (std::size_t i = 0; i < quests.size() && i < missions->Owner().ChildCount(); ++i) {
            const engine::Ref row(missions->Owner().Child(i).Get<QuestItemView>());
            engine::ProgressBar& bar = *row->sliderProgress;
            const bool wasFull = bar.Value() == 1;
            const float progress = quests[i]->GetProgress();
            // A bar at 0.2 with progress 0.6 slides to 0.6. A bar at 0.8 with progress 0.3 slides
            // to 1, and the Refresh after the loop sets it to 0.3.
            const float goal = bar.Value() > progress ? 1 : progress;  // it shows more: that was the pack before
            bar.SlideTo(goal, kStep);
            co_await engine::Seconds(kStep);
            // The row is tested again, as it may have gone during the wait. A bar that was full
            // before is not celebrated twice.
            if (goal == 1 && !wasFull && row) row->ShowFull();
        }
        Refresh();
        co_await engine::Seconds(2);
        // Awaited directly and not through Run, which would end the very routine that is waiting.
        co_await Leave(kStep);
    }
    engine::Routine Leave(double seconds) {
        Slide(0, BannerLayout::BannerHeight(), seconds);
        co_await engine::Seconds(seconds);
        // Leaves the bars at their current values, from which the next opening moves them on.
        Refresh();
        MessageBus::Announce({MessageBusType::DoneShowQuestPopup, {}});
        OnClose();
    }

    engine::Started running_;
    bool wasShown_ = false;  // the bars move on from where they stood the last time
};

}  // namespace game
