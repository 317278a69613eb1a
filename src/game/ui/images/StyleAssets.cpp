#include "game/ui/images/StyleAssets.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/assets/Resources2.h"
#include "game/ui/images/ImageFactory.h"
#include "game/ui/images/ResourceTable.h"

namespace game {
namespace {

using SpriteRef = engine::Ref<engine::Sprite>;

constexpr float kCornerHeight = 27;

template <class Styles>
auto* Find(Styles& styles, const std::string& id) {
    const auto found = std::ranges::find(styles, id, &Styles::value_type::id);
    return found == styles.end() ? nullptr : &*found;
}

void Paint(UIGradient& gradient, const std::array<engine::Color, 4>& corners) {
    gradient.corners = corners;
    gradient.SetEnabled(true);
}

engine::Task<> ShowWhenLoaded(engine::Task<SpriteRef> loading, engine::Ref<engine::Image> image,
                              std::function<bool()> isCurrent) {
    const SpriteRef sprite = co_await loading;
    if (!sprite || !image || (isCurrent && !isCurrent())) co_return;
    image->sprite = sprite;
    image->color = {};
    image->SetEnabled(true);
}

}  // namespace

void UIGradient::Change(std::vector<engine::Vertex>& vertices, const engine::Graphic& of) const {
    const engine::Rect box = of.Box().Area();
    if (box.width <= 0 || box.height <= 0) return;
    for (engine::Vertex& v : vertices) {
        const float x = (v.at.x - box.x) / box.width, y = (v.at.y - box.y) / box.height;
        const engine::Color tint =
            engine::Mix(engine::Mix(corners[3], corners[2], x), engine::Mix(corners[0], corners[1], x), y);
        v.color = tint * engine::Color{v.color.r / 255.0f, v.color.g / 255.0f, v.color.b / 255.0f, v.color.a / 255.0f};
    }
}

// ---------------------------------------------------------------- cards

SongCard_BGStyle* SongCard_BGStyle::Api() { return ResourceTable<SongCard_BGStyle>(); }

void SongCard_BGStyle::ApplyStyle(engine::Ref<UIGradient> gradient, engine::Ref<engine::Image> image,
                                  const std::string& id, std::function<bool()> isCurrent) {
    if (!gradient) return;
    gradient->SetEnabled(false);
    if (id.find("http") != id.npos) {
        ShowWhenLoaded(ImageFactory::Load(id), image, std::move(isCurrent));
    } else if (const BGStyleInfo* style = id.empty() ? nullptr : Find(listStyle, id)) {
        if (style->url.empty()) Paint(*gradient, style->connerColor);
        else ShowWhenLoaded(LoadSprite(this, id), image, std::move(isCurrent));
    }
}

engine::Task<SpriteRef> SongCard_BGStyle::LoadSprite(engine::Ref<SongCard_BGStyle> self, std::string id) {
    const BGStyleInfo style = *Find(self->listStyle, id);
    if (style.sprite) co_return style.sprite;
    const auto request = Resources2::Load_AssetBundle<engine::Sprite>(style.url);
    co_await request->Done();
    if (self) Find(self->listStyle, id)->sprite = request->dataT;
    co_return request->dataT;
}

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
    table->ApplyStyle(uiGradient, img, _id,
                      [self = engine::Ref<BGStyleLoader>(this), id = _id] { return self && self->_id == id; });
}

engine::Task<> BGStyleLoader::RefreshCornerImg() {
    if (imgCorner) imgCorner->Owner().SetActive(false);
    const std::string requested = _cornerId;
    const SpriteRef sprite = co_await ImageFactory::Load(requested);
    if (!sprite || !imgCorner || requested != _cornerId) co_return;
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
    if (imgCorner) imgCorner->Owner().SetActive(false);
}

// ---------------------------------------------------------------- buttons

Button_BGStyle* Button_BGStyle::Api() { return ResourceTable<Button_BGStyle>(); }

void Button_BGStyle::ApplyStyle(const BtnReference& reference, const std::string& id) const {
    const auto& [image, text, gradient] = reference;
    if (!image) return engine::LogWarning("reference should not be null");
    image->sprite = nullptr;
    image->material = nullptr;
    image->color = {};
    if (gradient) gradient->SetEnabled(false);
    if (id.empty()) return engine::LogWarning("style id should not be null");

    if (const ConnerStyle* style = Find(listConnerStyle, id)) {
        if (gradient) Paint(*gradient, style->connerColor);
        if (text) text->color = style->textColor;
    } else if (const ColorStyle* flat = Find(listColorStyle, id)) {
        image->color = flat->onlycolor;
        image->material = flat->material;
        image->sprite = flat->sprite;
        if (text) text->color = flat->textColor;
    } else {
        engine::LogWarning("id not found " + id);
    }
}

void BtnStyleLoader::SetId(std::string id) {
    _id = std::move(id);
    Refresh();
}

void BtnStyleLoader::Refresh() {
    if (_id.empty()) return;
    if (const Button_BGStyle* table = Button_BGStyle::Api()) table->ApplyStyle(btnReference, _id);
}

void BtnStyleLoader::FindText(const engine::Entity& below) {
    for (const engine::Entity* child : below.Children()) {
        if (!btnReference.txt) btnReference.txt = child->GetBelow<engine::Label>(engine::Inactive::Include);
    }
}

}  // namespace game
