/*
 * Shows one background of a pool and changes it with the mood. OnMoodChange turns the mood into a
 * pool index; the first is placed at once by Force, later ones by the routine SwitchTo, which can
 * run over several frames. During a switch currentIndex still names the background that is
 * leaving. A replay cuts a running switch short and begins again at index 0.
 */
#include "game/effects/moods/DynamicBackgroundGroup.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"

namespace game {

void DynamicBackgroundGroup::OnCreated() {
    // With the feature off the whole group is deactivated and the pool is not filled here.
    if (!Singleton::FeatureConfig().SwitchBackgroundAnim.IsEnabled()) return Owner().SetActive(false);
    if (backgroundPool.empty()) {
        for (engine::Entity* child : Owner().Children()) backgroundPool.push_back(child);
    }
    ShowOnly(backgroundPool, currentIndex);
}

void DynamicBackgroundGroup::OnEnabled() {
    Listen(MessageBusType::MoodChange, {this, &DynamicBackgroundGroup::OnMoodChange});
    Listen<ReplaySignal>(_signalBus, {*this, [this](const ReplaySignal&) { OnReplay(); }});
}

void DynamicBackgroundGroup::OnMoodChange(const Message& message) {
    const int* mood = message.data.Find<int>();
    if (!mood) return;
    // Cleared before the index is checked, so a first mood that needs no switch still counts as
    // the first.
    const bool isFirst = std::exchange(isFirstInit, false);
    if (!isFirst) MessageBus::Announce({MessageBusType::ChangeSprite, *mood});
    const int index = Resolve(*mood);
    if (index < 0 || index == currentIndex) return;
    if (isFirst) Force(index);
    else if (switching_.Done()) switching_ = Start(SwitchTo(index));
}

void DynamicBackgroundGroup::OnReplay() {
    Force(0);
    isFirstInit = true;
}

// A mood outside the pool gets a random background: with three of them, mood 4 gives 0, 1 or 2,
// perhaps the one already shown. An empty pool gives -1.
int DynamicBackgroundGroup::Resolve(int mood) const {
    if (backgroundPool.empty()) return -1;
    return IsIndexOf(mood, backgroundPool) ? mood : static_cast<int>(EffectChance().Index(backgroundPool.size()));
}

void DynamicBackgroundGroup::Force(int index) {
    // Ended first, or the routine could go on to hide a background and overwrite currentIndex.
    switching_.End();
    currentIndex = index;
    ShowOnly(backgroundPool, index);
}

// All sprites of a background sort as one.
void DynamicBackgroundGroup::Stack(engine::Entity& background, bool onTop) const {
    background.SetSiblingIndex(onTop ? Owner().ChildCount() : 0);
    // Inactive sprites are included, so that parts switched on later sort with the rest.
    for (auto* sprite : background.GetAllBelow<engine::SpriteRenderer>(engine::Inactive::Include)) {
        sprite->sortingOrder = onTop ? onTopOrder : defaultOrder;
    }
}

// Activates the new background while the old one is still there, lets the old one play its outro,
// and hides it last. Without an outro animator there is no wait, and all of it happens in one go.
engine::Routine DynamicBackgroundGroup::SwitchTo(int index) {
    const auto leaving =
        IsIndexOf(currentIndex, backgroundPool) ? backgroundPool[static_cast<std::size_t>(currentIndex)] : nullptr;
    if (const auto coming = backgroundPool[static_cast<std::size_t>(index)]) {
        coming->SetActive(true);
        // With animators the new one goes underneath, whatever newBackgroundOnTop says, so that
        // the outro uncovers it.
        Stack(*coming, !expectAnimator && newBackgroundOnTop);
        auto* intro = expectAnimator ? coming->Get<engine::Animator>() : nullptr;
        if (intro && !introTrigger.empty()) intro->SetTrigger(introTrigger);
    }
    if (const engine::Ref<engine::Animator> outro =
            expectAnimator && leaving ? leaving->Get<engine::Animator>() : nullptr) {
        Stack(*leaving, true);
        outro->SetTrigger(outroTrigger);
        // Gives the animator a frame to act on the trigger before its state is read.
        co_await engine::NextFrame();
        // Tested again after each wait, since the animator may be gone by then.
        if (outro && outro->InTransition()) co_await engine::Seconds(outro->TransitionSeconds());
        // One second stands in when the state gives no length.
        co_await engine::Seconds(outro && outro->StateSeconds() > 0 ? outro->StateSeconds() : 1);
    }
    Show(leaving, false);
    currentIndex = index;
}

void DynamicBackgroundGroup::ApplyAssets(const std::vector<engine::Ref<engine::Sprite>>& ThemeBackgroundSprites) {
    const std::size_t count = ThemeBackgroundSprites.size();
    if (count == 0) return;
    if (backgroundPool.empty()) {
        // A pool filled here takes no more children than there are pictures: three pictures and
        // five children give three backgrounds.
        for (std::size_t i = 0; i < std::min(count, Owner().ChildCount()); ++i)
            backgroundPool.push_back(Owner().Child(i));
    }
    // Pictures repeat when they are too few: with two of them, the background at index 2 gets
    // picture 2 % 2 = 0.
    for (std::size_t i = 0; i < backgroundPool.size(); ++i) {
        for (const char* name : {"BackgroundStatic", "BackgroundTransition"}) {
            const engine::Entity* part = backgroundPool[i] ? backgroundPool[i]->Find(name) : nullptr;
            if (auto* renderer = part ? part->Get<engine::SpriteRenderer>() : nullptr)
                renderer->sprite = ThemeBackgroundSprites[i % count];
        }
    }
}

}  // namespace game
