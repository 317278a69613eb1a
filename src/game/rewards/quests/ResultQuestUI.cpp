/*
 * Shows mission progress as a short animated visit of a panel. OnSet places it out of sight and
 * starts Transition, which slides it in, moves one bar after another, refreshes the rows and ends
 * in Leave. A drag can replace that routine by a quicker Leave. The bars themselves are the memory
 * between openings: their values are compared with the quests, so the rows must not be refreshed
 * before the slide.
 */
#include "engine/input/Pointer.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/ads/banners/BannerLayout.h"
#include "game/rewards/QuestManager.h"
#include "game/rewards/quests/QuestItemView.h"
#include "game/rewards/quests/QuestList.h"
#include "game/ui/views/SVView.h"

namespace game {

// The panel that slides in from the top, moves the missions' bars to where they stand now, and leaves again.
class ResultQuestUI : public SVView, public engine::IBeginDrag, public engine::IDrag {
public:
    engine::Ref<engine::RectBox> rectTransform;
    engine::Ref<QuestList> missions;
    engine::Ref<engine::Entity> buttonClaim;

    void OnSet(const engine::Any&) override {
        rectTransform->SetPivot({0.5f, 0});
        rectTransform->SetAnchoredPosition({0, BannerLayout::BannerHeight()});
        QuestManager::Instance().isChanged = false;
        // True for the first opening of this view alone; without the emptied bars, that opening
        // would have no movement to show.
        if (!std::exchange(wasShown_, true)) {
            for (const QuestItemView* row : missions->Refresh()) row->ShowEmpty();
        }
        Run(Transition());
    }
    void ButtonClaim() const { buttonClaim->SetActive(false); }
    DESCRIBED(ResultQuestUI, rectTransform, missions, buttonClaim, ButtonClaim)

private:
    static constexpr double kStep = 0.5;

    void OnBeginDrag(const engine::PointerEvent& event) override {
        if (event.moved.y > 0) Run(Leave(0.3));
    }
    void OnDrag(const engine::PointerEvent&) override {}
    void Run(engine::Routine routine) {
        // Ending the old routine first leaves one path to the announcement and to OnClose.
        running_.End();
        running_ = StartStep(std::move(routine));
    }
    void Refresh() const {
        missions->Refresh();
        const auto& pack = QuestManager::Instance().ListPlayerQuests();
        // Without a pack there is nothing to claim, and the button is hidden.
        buttonClaim->SetActive(pack && pack->IsCompleted());
    }
    void Slide(float pivot, float y, double seconds) const {
        engine::RectBox& box = *rectTransform;
        engine::TheTweens().Kill(box);
        engine::TweenOf<float>(
            box, [&box] { return box.Pivot().y; }, [&box](const float& p) { box.SetPivot({0.5f, p}); }, pivot, seconds);
        engine::SlideTo(box, {0, y}, seconds);
    }

    engine::Routine Transition() {
        Slide(1, -20, kStep);
        // The slide runs by itself, so the routine waits as long as it lasts.
        co_await engine::Seconds(kStep);
        const auto quests = QuestList::ActiveQuests();
        for (std::size_t i = 0; i < quests.size() && i < missions->Owner().ChildCount(); ++i) {
            // Held as a Ref because the row is used again after a wait.
            const engine::Ref row(missions->Owner().Child(i).Get<QuestItemView>());
            engine::ProgressBar& bar = *row->sliderProgress;
            // Read before the slide changes the value.
            const bool wasFull = bar.Value() == 1;
            const float progress = quests[i]->GetProgress();
            // A bar that shows more is still that of the last pack, which is full now.
            const float goal = bar.Value() > progress ? 1 : progress;
            // A bar already at its goal still takes its half second, which keeps the rhythm even.
            bar.SlideTo(goal, kStep);
            co_await engine::Seconds(kStep);
            if (goal == 1 && !wasFull && row) row->ShowFull();
        }
        Refresh();
        co_await engine::Seconds(2);
        co_await Leave(kStep);
    }
    engine::Routine Leave(double seconds) {
        Slide(0, BannerLayout::BannerHeight(), seconds);
        co_await engine::Seconds(seconds);
        // Also covers a visit cut short by a drag, where Transition never came to its own Refresh.
        Refresh();
        MessageBus::Announce({MessageBusType::DoneShowQuestPopup, {}});
        OnClose();
    }

    engine::Started running_;
    bool wasShown_ = false;  // the bars move on from where they stood the last time
};

}  // namespace game
