#include "game/discovery/rows/SongCardButtonService.h"

#include "engine/ui/RectBox.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/songlists/card/ButtonPlaySongCard.h"
#include "game/songlists/card/ButtonPlayType.h"
#include "game/songlists/card/DefaultButtonPlaySongCard.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

void SongCardButtonService::OnCreated() {
    originalParent_ = Owner().Parent();
    ForceDetach();
}

void SongCardButtonService::SetUpButtons(Card& card, DefaultButtonPlaySongCard* play, ButtonPlaySongCard* coins) {
    const bool isUnlocked = SongCardUGUI::CheckSongUnlock(*card.ConfigSongModel());
    if (coins) {
        coins->SetUp(card);
        coins->Owner().SetActive(!isUnlocked && Singleton::FeatureConfig().CurrencyConfig.IsEnabled());
    }
    if (!play) return;
    play->SetUp(card);
    play->SetupButtonPlay([card = Ref(card)] { card->PlaySong(card->ConfigSongModel()); },
                          isUnlocked ? ButtonPlayType::Unlock : ButtonPlayType::Ads);
}

void SongCardButtonService::AttachTo(Card& card, ButtonLayoutType layout, float scale) {
    card_ = card;
    layout_ = layout;
    Owner().SetParent(&card.GetTransform(), Pose::KeepLocal);
    Owner().SetLocalScale(Vec3(scale));
    RefreshView(card);
}

void SongCardButtonService::RefreshView(const Card& card) {
    if (card_ != &card) return;
    SetUpButtons(*card_, _defaultPlayButton.Get(), _coinPlayButton.Get());
    UpdateButtonLayout();
}

void SongCardButtonService::UpdateButtonLayout() {
    if (!_defaultPlayButton) return;
    RectBox& play = RectBox::Need(_defaultPlayButton->Owner());
    if (!_coinPlayButton || !_coinPlayButton->Owner().OwnActive()) return play.SetAnchoredPosition(Vec2(0));
    RectBox& coins = RectBox::Need(_coinPlayButton->Owner());
    const Vec2 axis = layout_ == ButtonLayoutType::Horizontal ? Vec2(1, 0) : Vec2(0, 1);
    play.SetAnchoredPosition(-axis * (play.Size() + _spacing) / 2.0f);
    coins.SetAnchoredPosition(axis * (coins.Size() + _spacing) / 2.0f);
}

void SongCardButtonService::Detach(const Card& card) {
    if (card_ == &card) ForceDetach();
}

void SongCardButtonService::ForceDetach() {
    card_ = nullptr;
    if (_defaultPlayButton) _defaultPlayButton->Owner().SetActive(false);
    if (_coinPlayButton) _coinPlayButton->Owner().SetActive(false);
    if (originalParent_ && Owner().Parent() != originalParent_.Get())
        Owner().SetParent(originalParent_.Get(), Pose::KeepLocal);
}

void SongCardButtonService::PlayUnlockAnimation(Delegate<void()> onComplete) {
    if (_defaultPlayButton) _defaultPlayButton->PlayUnlockVFX(std::move(onComplete));
}

}  // namespace game
