#include "game/ui/images/SongCard_BGStyle.h"

#include "engine/ui/Image.h"
#include "game/assets/Resources2.h"
#include "game/ui/images/ImageFactory.h"
#include "game/ui/images/ResourceTable.h"
#include "game/ui/images/UIGradient.h"

namespace game {
namespace {

using SpriteRef = engine::Ref<engine::Sprite>;

engine::Task<> ShowWhenLoaded(engine::Task<SpriteRef> loading, engine::Ref<engine::Image> image,
                              std::function<bool()> isCurrent) {
    const SpriteRef sprite = co_await loading;
    if (!sprite || !image || (isCurrent && !isCurrent())) co_return;
    image->sprite = sprite;
    image->color = {};
    image->SetEnabled(true);
}

}  // namespace

SongCard_BGStyle* SongCard_BGStyle::Api() { return ResourceTable<SongCard_BGStyle>(); }

void SongCard_BGStyle::ApplyStyle(engine::Ref<UIGradient> gradient, engine::Ref<engine::Image> image,
                                  const std::string& id, std::function<bool()> isCurrent) {
    if (!gradient) return;
    gradient->SetEnabled(false);
    if (id.find("http") != id.npos) {
        ShowWhenLoaded(ImageFactory::Load(id), image, std::move(isCurrent));
    } else if (const BGStyleInfo* style = id.empty() ? nullptr : FindStyle(listStyle, id)) {
        if (style->url.empty()) gradient->Paint(style->connerColor);
        else ShowWhenLoaded(LoadSprite(this, id), image, std::move(isCurrent));
    }
}

engine::Task<SpriteRef> SongCard_BGStyle::LoadSprite(engine::Ref<SongCard_BGStyle> self, std::string id) {
    const BGStyleInfo style = *FindStyle(self->listStyle, id);
    if (style.sprite) co_return style.sprite;
    const auto request = Resources2::Load_AssetBundle<engine::Sprite>(style.url);
    co_await request->Done();
    if (self) FindStyle(self->listStyle, id)->sprite = request->dataT;
    co_return request->dataT;
}

}  // namespace game
