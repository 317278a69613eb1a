#pragma once
#include "engine/base/events/Event.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "game/kit/container/Injected.h"
#include "game/songlists/daily/DailySongChoiceService.h"
#include "game/songlists/list/CellView.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class ScrollerController;
class SongCover;

// Shows the day's offer as song cards. Opened with a DailySongChoiceContext.
class SongOfTheDayPopup : public SVView {
public:
    engine::Ref<ScrollerController> _scroller;
    std::vector<engine::Ref<SongCover>> _covers;  // of the offered songs, above the title

    void OnSet(const engine::Any& context) override;
    void OnKeyBack() override { OnCloseClicked(); }
    void OnCloseClicked();
    DESCRIBED(SongOfTheDayPopup, _scroller, _covers, OnCloseClicked)

private:
    void OnCreated() override;
    void OnCellBound(CellView& cell);
    void OnPlaySongButtonClicked(const ConfigSongDataItem& song) const;

    DailySongChoiceContext context_;
    int expandedIndex_ = -1;  // outlasts the closing
};

// The row of the home list that opens that popup, until a song is chosen.
class SongOfTheDayBanner : public ItemInSongList, public Injected<SongOfTheDayBanner> {
public:
    float _bounceDuration = 0.1f;
    float _scaleUpX = 1.03f, _scaleUpY = 0.99f, _scaleDownX = 0.97f, _scaleDownY = 1.01f;
    engine::Ease _easeType = engine::Ease::OutQuad;

    void Construct(DailySongChoiceService* service) { service_ = service; }
    void OnClickButtonCard() override;
    void PlayBounceEffect();
    DESCRIBED(SongOfTheDayBanner, _bounceDuration, _scaleUpX, _scaleUpY, _scaleDownX, _scaleDownY, _easeType)

private:
    DailySongChoiceService* service_ = nullptr;
    engine::Tween bounce_;
};

// The older banner of the song of the day: a cover, a title and a button.
class SOTDBanner : public ItemInSongList {
public:
    engine::Ref<engine::Label> title;
    engine::Ref<SongCover> cover;

    void SetSong(const SongPtr& song);
    void SetActive(bool on) { Owner().SetActive(on); }
    void SetPressAction(const engine::Delegate<void()>& action);
    void AddPressAction(const engine::Delegate<void()>& action) { pressed_ += action; }
    void OnUnlockClicked() { pressed_(); }
    DESCRIBED(SOTDBanner, title, cover, OnUnlockClicked)

private:
    engine::Event<> pressed_;
};

}  // namespace game
