/*
 * Shows one song as a cell to choose, and logs an impression once it has stayed in view long
 * enough. Init binds the song and the callback that OnClick runs; each fixed step updates the
 * preview mark and the time in view.
 */
#include "game/rewards/songs/RewardSongItem.h"

#include "engine/ui/Image.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/ui/views/SV_Root.h"

namespace game {

void RewardSongItem::Init(const SongPtr& model, engine::Delegate<void(const SongPtr&)> onClicked, int tempPos) {
    face->Show(model);
    onClicked_ = std::move(onClicked);
    tempPos_ = tempPos;
    SetSelectedFrame(false);
}

void RewardSongItem::OnClick() const { onClicked_(face->Song()); }

void RewardSongItem::SetSelectedFrame(bool isSelected) const {
    selectedFrame->SetActive(isSelected);
    face->_coverImage->color = isSelected ? selectedColor : engine::Color();
}

void RewardSongItem::OnFixedStep() {
    const SongPtr& song = face->Song();
    if (!song) return;
    previewMark->SetActive(PlaySongPreviewManager::Instance().IsSongPlaying(song->id, song->zrmID));
    // Out of view the time falls back to 0. The log is written only on the step that crosses the
    // limit, such as from 1.99 to 2.01, so staying in view logs once, and a new stay of two
    // seconds logs again.
    const float before = std::exchange(seenFor_, IsVisible() ? seenFor_ + engine::TheClock().fixedStep : 0);
    if (before >= kImpressionSeconds || seenFor_ < kImpressionSeconds) return;
    AnalyticsHelper::LogSongImpression(*song, GlobalService::Instance().GetDetailSongLoc(tempPos_, "is_reward_screen"),
                                       "normal");
}

bool RewardSongItem::IsVisible() const {
    const engine::Entity& view = Owner().GetAbove<engine::ScrollView>()->Owner();
    const engine::Vec2 center(engine::RectBox::Need(Owner()).WorldCenter());
    // The centre decides, so a cell half scrolled out may still count; an open screen view means
    // that it does not.
    return engine::RectBox::Need(view).WorldArea().Contains(center) && !SV_Root::Instance().currentScreenView;
}

}  // namespace game
