/*
 * Fills the item reward popup and reveals its rows one by one. OnSet takes the data and starts a
 * routine that clears the old rows, spawns the new ones hidden and switches them on in turn; the
 * close button comes at the end and the back key follows its state. Data of another type closes
 * the popup instead. The controller that came with the rows supplies the background in OnAfterShow
 * and the tutorial data through the adapter, which is told when the popup closes.
 */
#include <fmt/format.h>

#include "engine/draw/Sprite.h"
#include "engine/motion/TweenValue.h"
#include "engine/sound/Clip.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/rewards/items/GlobalItemRewardController.h"
#include "game/rewards/items/GlobalItemRewardPopupTutorialAdapter.h"
#include "game/rewards/items/GlobalItemRewardSimpleItem.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/ui/views/SVView.h"

namespace game {

// Shows a batch of items and songs, one after the other; its button comes after the last.
class GlobalItemRewardPopup : public SVView {
public:
    static constexpr double kSecondsPerRow = 0.2;
    // Up to this many rows a list is locked: 3 items stay still, while a 4th lets the list scroll.
    static constexpr int kItemsInView = 3, kSongsInView = 2;

    engine::Ref<engine::Clip> _showSound;
    engine::Ref<engine::Entity> _closeButton, _bgHolder;
    engine::Ref<engine::Entity> _simpleItemPrefab, _songItemPrefab;
    engine::Ref<engine::ScrollView> _simpleItemScrollRect, _songItemScrollRect;  // their contents hold the rows
    engine::Ref<engine::Entity> _chest;                                          // grows when no song stands above it
    engine::Ref<GlobalItemRewardPopupTutorialAdapter> _tutorialAdapter;

    // Data of another type leaves both the list and the controller null, so OnAfterShow and the
    // adapter have to cope with a null controller.
    void OnSet(const engine::Any& given) override {
        const auto* list = given.Find<GlobalItemRewardPopupDataList>();
        controller_ = list ? list->Controller : nullptr;
        if (_tutorialAdapter) _tutorialAdapter->Initialize(controller_);
        _closeButton->SetActive(false);
        // A reveal that is still running is ended before the next starts, or two routines would
        // fill and show the same lists.
        reveal_.End();
        reveal_ = StartStep(list ? PlayShowAnimation(list->ItemDataList) : CloseForWrongData());
    }
    void OnAfterShow() override {
        SVView::OnAfterShow();
        if (!controller_) return;
        // The old background goes even when no new one was sent, so it does not carry over from
        // one showing to the next.
        Clear(*_bgHolder);
        // The exchange empties the controller's field, so the object serves a single popup. What
        // is shown is a copy, and the sender's object stays as it was.
        if (const auto background = std::exchange(controller_->CustomBgObject, nullptr)) {
            engine::Copy(*background, _bgHolder.Get());
        }
    }
    void OnKeyBack() override {
        // Until the reveal is over the button is off, so the back key cannot cut it short.
        if (_closeButton->OwnActive()) OnClose();
    }
    void OnClose() override {
        SVView::OnClose();
        if (_tutorialAdapter) _tutorialAdapter->OnClose();
    }
    DESCRIBED(GlobalItemRewardPopup, _showSound, _closeButton, _bgHolder, _simpleItemPrefab, _songItemPrefab,
              _simpleItemScrollRect, _songItemScrollRect, _chest, _tutorialAdapter)

private:
    static void Clear(const engine::Entity& parent) {
        for (engine::Entity* child : parent.Children()) engine::Destroy(*child);
    }
    static engine::Entity& RowsOf(const engine::ScrollView& view) { return view.Content()->Owner(); }

    engine::Routine CloseForWrongData() {
        LogV2::LogWarning("[GlobalItemRewardPopup] Unexpected data type");
        // The wait keeps OnClose out of the OnSet call that started this routine.
        co_await engine::NextFrame();
        OnClose();
    }

    // The loader is taken by value so that it lives as long as the coroutine. The row may be
    // destroyed while the icon loads, hence the check after the wait.
    static engine::Task<> LoadIcon(engine::Ref<GlobalItemRewardSimpleItem> row, RewardIconLoader loader) {
        const engine::Ref<engine::Sprite> icon = co_await loader();
        if (row) row->SetIcon(icon);
    }

    // Adds the reward to the list of its kind. A type without a prefab gives null, which the
    // caller leaves out of the reveal.
    engine::Entity* Spawn(const GlobalItemRewardPopupData& reward) const {
        if (reward.PopupType == GlobalItemRewardPopupType::Song) {
            engine::Entity& card = engine::Copy(*_songItemPrefab, &RowsOf(*_songItemScrollRect));
            card.Get<GlobalItemRewardSongItem>()->SetData(reward.SongId);
            return &card;
        }
        if (reward.PopupType != GlobalItemRewardPopupType::SimpleItem) {
            LogV2::LogWarning(
                fmt::format("[GlobalItemRewardPopup] Unhandled popup type: {}", static_cast<int>(reward.PopupType)));
            return nullptr;
        }
        auto* row = engine::Copy(*_simpleItemPrefab, &RowsOf(*_simpleItemScrollRect)).Get<GlobalItemRewardSimpleItem>();
        // The null icon puts the default one in place until the loader, if there is one, delivers.
        row->SetData(reward.Name, reward.Description, reward.AmountText, nullptr);
        if (reward.IconLoader) LoadIcon(row, reward.IconLoader);
        return &row->Owner();
    }

    // The rewards are taken by value, since the routine goes on over many frames after OnSet has
    // returned.
    engine::Routine PlayShowAnimation(std::vector<GlobalItemRewardPopupData> rewards) {
        if (_showSound) AudioEffectManager::Instance().PlaySound(_showSound);
        Clear(RowsOf(*_simpleItemScrollRect));
        Clear(RowsOf(*_songItemScrollRect));
        std::vector<engine::Ref<engine::Entity>> rows;
        for (const GlobalItemRewardPopupData& reward : rewards) {
            // The rows are hidden as they are made, so that they can appear in the order of the
            // rewards, items and songs mixed.
            if (engine::Entity* row = Spawn(reward)) rows.emplace_back(row)->SetActive(false);
        }
        const auto songs = static_cast<int>(RowsOf(*_songItemScrollRect).ChildCount());
        _simpleItemScrollRect->locked = RowsOf(*_simpleItemScrollRect).ChildCount() <= kItemsInView;
        _simpleItemScrollRect->ScrollTo({0, 0});
        _songItemScrollRect->locked = songs <= kSongsInView;
        _chest->SetLocalScale(engine::Vec3(songs > 0 ? 1 : 1.6f));

        co_await engine::NextFrame();
        for (const auto& row : rows) {
            co_await engine::Seconds(kSecondsPerRow);
            // A row can be destroyed during the wait, so the reference is checked again before
            // use.
            if (!row) continue;
            row->SetActive(true);
            // The layout is done at once so that the glide below reckons with the row that was
            // just switched on.
            engine::LayoutNow(*row->Parent());
            _songItemScrollRect->GlideTo(_songItemScrollRect->Room(), 0.1, engine::Ease::Linear);
        }
        // Three rows put this about 0.6 seconds after the loop begins; an empty batch gets here
        // after a single frame.
        _closeButton->SetActive(true);
        engine::ScaleTo(*_closeButton, 1, 0.3).From(engine::Vec3(0)).SetEase(engine::Ease::OutBounce);
    }

    engine::Ref<GlobalItemRewardController> controller_;
    engine::Started reveal_;
};

}  // namespace game
