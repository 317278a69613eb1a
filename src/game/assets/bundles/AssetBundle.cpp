#include "game/assets/bundles/AssetBundle.h"

#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Template.h"

namespace game {
namespace {

bool Gives(const BundleFormat::Entry& entry, R2_Type type) {
    switch (type) {
        case R2_Type::Texture:
        case R2_Type::Sprite: return entry.type == "picture";
        case R2_Type::Template: return entry.type == "template";
        case R2_Type::Clip: return entry.type == "sound";
        case R2_Type::Text:
        case R2_Type::Bytes: return entry.type == "text";
        default: return false;
    }
}

}  // namespace

std::shared_ptr<AssetBundle> AssetBundle::Open(std::string_view archive) {
    auto entries = BundleFormat::Unpack(archive);
    return entries ? std::make_shared<AssetBundle>(*std::move(entries)) : nullptr;
}

AssetBundle::AssetBundle(std::vector<BundleFormat::Entry> entries) : entries_(std::move(entries)) {}
AssetBundle::~AssetBundle() = default;

std::vector<std::string> AssetBundle::NamesOf(R2_Type type) const {
    std::vector<std::string> names;
    for (const BundleFormat::Entry& entry : entries_) {
        if (Gives(entry, type)) names.push_back(entry.name);
    }
    return names;
}

const std::string* AssetBundle::FileOf(const std::string& name) const {
    const auto entry = std::ranges::find(entries_, name, &BundleFormat::Entry::name);
    return entry == entries_.end() ? nullptr : &entry->bytes;
}

engine::Task<R2_Outcome> AssetBundle::LoadAsset(const std::string& name, R2_Type type) {
    const auto entry = std::ranges::find_if(
        entries_, [&](const BundleFormat::Entry& e) { return Gives(e, type) && engine::SameInAnyCase(e.name, name); });
    if (entry == entries_.end()) {
        const engine::TaskSource<R2_Outcome> none;
        none.Complete(R2_Outcome::Failed("the bundle has no " + name));
        return none.Task();
    }
    engine::Task<R2_Outcome>& made = made_[{entry->name, type}];
    if (!made || (made.Done() && !IsPresent(made.Result().data))) made = Make(shared_from_this(), *entry, type);
    return made;
}

engine::Task<R2_Outcome> AssetBundle::Make(std::shared_ptr<AssetBundle> self, BundleFormat::Entry entry, R2_Type type) {
    if (type == R2_Type::Sprite) {
        const R2_Outcome picture = co_await self->LoadAsset(entry.name, R2_Type::Texture);
        if (!picture) co_return picture;
        engine::Texture& texture = *std::get<engine::Ref<engine::Texture>>(picture.data);
        co_return R2_Outcome{engine::Ref<engine::Sprite>(engine::Sprite::Make(texture, {}, entry.name))};
    }
    if (type == R2_Type::Template) {
        const auto& made = self->templates_.emplace_back(engine::Template::Read(entry.bytes, entry.name));
        co_return made ? R2_Outcome{engine::Ref<engine::Template>(*made)} : R2_Outcome::Failed("it is no template");
    }
    co_return co_await R2_AssetUpdater::Decode(std::make_shared<const std::string>(std::move(entry.bytes)), type,
                                               entry.name);
}

}  // namespace game
