#include "game/liveops/lavaquest/entry/LavaQuestGameplayProgressBar.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Entity.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/PlayerDataService.h"

namespace game {

void LavaQuestGameplayProgressBar::Init() {
    UpdateSize();
    WaitAbove(0);
    LoadAvatar();
}

void LavaQuestGameplayProgressBar::OnReplay() {
    UpdateSize();
    WaitAbove(0);
}

void LavaQuestGameplayProgressBar::OnLoseGame() { SetActive(false); }

void LavaQuestGameplayProgressBar::UpdateSize() {
    const GamePlayCore& core = GamePlayCore::Instance();
    const float width = _widthRatio * (std::abs(core.right->Position().x - core.left->Position().x) - 1);
    _fillWidth = width - _fillWidthOffset;
    if (_backgroundProgress) _backgroundProgress->size.x = width;
    if (_headProgressEffect) _headProgressEffect->SetLocalPosition({width / 2, 0, 0});
    ShowFill(0);
}

void LavaQuestGameplayProgressBar::ShowFill(float part) {
    const float height = _fillProgress->size.y, width = std::max(part * _fillWidth, height);
    _fillProgress->size.x = width;
    _fillProgress->Owner().SetLocalPosition({(width - _fillWidth) / 2, 0, 0});
    if (_trailProgressEffect) _trailProgressEffect->SetLocalPosition({width - _fillWidth / 2, 0, 0});
}

engine::Task<> LavaQuestGameplayProgressBar::LoadAvatar() {
    const std::string id = PlayerDataService::Instance().GetPlayerData().avatarId;
    if (!_avatar || id.empty()) co_return;
    const engine::Ref<engine::Sprite> face = co_await AddressableAssetsDatabase::GetAvatar(id);
    if (!face) co_return;
    _avatar->sprite = face;
    _avatar->Owner().SetLocalScale(engine::Vec3(_faceWidth / face->Size().x));
}

}  // namespace game
