/*
 * Fills a card's background and corner from ids that may change while something is still loading.
 * Both ways remember the id they started with and compare it later, so that a late result for an
 * earlier id is dropped.
 */
#include "game/ui/images/BGStyleLoader.h"

#include "engine/ui/Image.h"
#include "game/ui/images/ImageFactory.h"
#include "game/ui/images/SongCard_BGStyle.h"

namespace game {
namespace {

using SpriteRef = engine::Ref<engine::Sprite>;

constexpr float kCornerHeight = 27;

}  // namespace

void BGStyleLoader::SetId(std::string id) {
    _id = std::move(id);
    Refresh();
}

void BGStyleLoader::SetIdCorner(std::string url) {
    _cornerId = std::move(url);
    RefreshCornerImg();
}

void BGStyleLoader::Refresh() {
    SongCard_BGStyle* table = SongCard_BGStyle::Api();
    if (!table) return;
    // The check handed over fails once this component is gone or has been given another id.
    table->ApplyStyle(uiGradient, img, _id,
                      [self = engine::Ref<BGStyleLoader>(this), id = _id] { return self && self->_id == id; });
}

engine::Task<> BGStyleLoader::RefreshCornerImg() {
    // Hidden before the wait, so the former picture does not show for the new id; it stays hidden
    // if the load fails.
    if (imgCorner) imgCorner->Owner().SetActive(false);
    const std::string requested = _cornerId;
    const SpriteRef sprite = co_await ImageFactory::Load(requested);
    if (!sprite || !imgCorner || requested != _cornerId) co_return;
    // Brings pictures to one height, with the width in proportion: a texture 54 high is scaled by
    // 0.5.
    const float scale = kCornerHeight / sprite->GetTexture()->Size().y;
    imgCorner->sprite = sprite;
    imgCorner->color = {};
    imgCorner->TakeNativeSize();
    imgCorner->Owner().SetLocalScale({scale, scale, 1});
    imgCorner->Owner().SetActive(true);
}

void BGStyleLoader::OnFirstFrame() {
    if (!_id.empty()) Refresh();
}

void BGStyleLoader::OnDisabled() {
    // Enabling the card again does not bring the corner back; that takes another RefreshCornerImg.
    if (imgCorner) imgCorner->Owner().SetActive(false);
}

}  // namespace game
