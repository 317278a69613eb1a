#include "game/devtools/samples/galleries/AssetGallery.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/host/ScriptCommands.h"
#include "engine/ui/Image.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/kit/Singleton.h"

namespace game::samples {
namespace {

// "do handles WHEN" writes down how many loads are held.
void ReportHandles(std::span<const std::string> words) {
    const AddressablesLoader& loader = Singleton::AddressablesLoader();
    engine::Log(fmt::format("handles {}: {} for the play, {} for the run, {} live", engine::Join(words, " "),
                            loader.GameplayOnlyCount(), loader.InUseCount(),
                            platform::TheAddressables().LiveHandles()));
}
// "do avatar ID" asks for one.
void AskForAvatar(std::span<const std::string> words) { AddressableAssetsDatabase::GetAvatar(engine::Join(words, "")); }

AT_LOAD(engine::AddScriptCommand("handles", &ReportHandles) && engine::AddScriptCommand("avatar", &AskForAvatar));

}  // namespace

void AssetGallery::OnFirstFrame() {
    Singleton::AddressablesLoader().Initialize();  // no start has gone before a gallery
    for (const std::string& id : engine::Split(ids, " ")) {
        engine::Entity& cell = engine::Create(id);
        cell.SetParent(&Owner(), engine::Pose::KeepLocal);
        engine::RectBox::On(cell);
        cell.SetActive(false);
        Show(id, cell.Add<engine::Image>());
    }
}

engine::Task<> AssetGallery::Show(std::string id, engine::Ref<engine::Image> image) {
    const auto sprite =
        co_await (label == AddressablesLabel::Avatars ? AddressableAssetsDatabase::GetAvatar(id)
                                                      : AddressableAssetsDatabase::GetSpriteWithID(label, id));
    image->sprite = sprite;
    image->rounds = rounds;
    image->Owner().SetActive(sprite != nullptr);
}

}  // namespace game::samples
