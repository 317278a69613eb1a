#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/app/stack/SSController.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace game {

// The preference that says whether the player is led to a first premium song: 1 now, 0 never again.
inline constexpr const char* TUTORIAL_BUY_PREMIUM_SONG = "TUTORIAL_BUY_PREMIUM_SONG";
void EndPremiumSongTutorial();

// After a purchase in the older shop: play now, or later. Its data is the song.
class BuySongPopUpInShop : public SSController {
public:
    engine::Ref<engine::Label> lblSongName;

    void OnSet(const engine::Any& data) override;
    void PlaySongNow();
    void LaterPlay();
    DESCRIBED(BuySongPopUpInShop, lblSongName, PlaySongNow, LaterPlay)

private:
    SongPtr song_;
};

// Ends the way to the first premium song. Its data is the song.
class SongpurchasedPopup : public SSController {
public:
    engine::Ref<engine::Label> lbl1, lbl2, lbl3;

    void OnSet(const engine::Any& data) override;
    void ClickPlay();
    DESCRIBED(SongpurchasedPopup, lbl1, lbl2, lbl3, ClickPlay)

private:
    SongPtr song_;
};

// Offers the song of the daily discount, and asks whether to tell of the next one. Its data is the song.
class DailyDiscountSongPopUp : public SSController {
public:
    engine::Ref<engine::Label> lblSongName, lblPrice;
    engine::Ref<engine::Toggle> toggleNotify;

    void OnSet(const engine::Any& data) override;
    void OnClose() override;
    void BuySongDiscount();
    DESCRIBED(DailyDiscountSongPopUp, lblSongName, lblPrice, toggleNotify, BuySongDiscount)

private:
    SongPtr song_;
};

// Says that there are songs to buy. Its data is how many.
class MessageBuyNewSongPopup : public SSController {
public:
    engine::Ref<engine::Label> lbl1, lbl2;  // with the number, and without

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override;
    void ClickOk();
    DESCRIBED(MessageBuyNewSongPopup, lbl1, lbl2, ClickOk)
};

// Gives the player the pack of a popular song, and then offers to play that.
class UnlockPupolar : public SSController {
public:
    engine::Ref<engine::Entity> groupLock, groupUnLock;
    engine::Ref<engine::Label> txtSongName, txtValueTiket;

    void OnSet(const engine::Any& data) override;  // a song, or a pack that was just unlocked
    void OpenState(bool unlock, SongPtr song);
    void OnUnLock();
    void playClick();
    DESCRIBED(UnlockPupolar, groupLock, groupUnLock, txtSongName, txtValueTiket, OnUnLock, playClick)

private:
    void ShowUnlocked(bool isUnlocked) const;
    SongPtr model_;
    SongStarter starter_;
};

// Passes on the first touch that ends over it, and no other.
class VisualButtonAlbum : public engine::Component, public engine::IPointerUp {
public:
    engine::Delegate<void()> touchCallback;
    DESCRIBED(VisualButtonAlbum)

private:
    void OnPointerUp(const engine::PointerEvent&) override;
    bool isClicked_ = false;
};

}  // namespace game
