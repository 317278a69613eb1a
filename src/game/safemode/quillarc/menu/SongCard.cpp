#include "game/safemode/quillarc/menu/SongCard.h"

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/files/DataFolder.h"
#include "engine/time/Workers.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/web/WebRequest.h"
#include "game/assets/requests/R2_AssetUpdater.h"
#include "game/kit/utilities/FileUtils.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/feedback/StarUI.h"
#include "game/safemode/quillarc/flow/GlobalService.h"
#include "game/songs/SongTitle.h"

namespace game::quillarc {
namespace {

using SpriteRef = engine::Ref<engine::Sprite>;

// Covers by song id, until the game is left. The search rebuilds its cards with every letter, but loads no cover twice.
engine::PerRun<std::map<std::string, engine::Task<SpriteRef>>> covers;

void ForgetCovers() {
    for (const auto& [song, load] : std::exchange(*covers, {})) {
        const SpriteRef cover = load.Done() && !load.Error() ? load.Result() : SpriteRef();
        if (!cover) continue;
        if (engine::Texture* texture = cover->GetTexture()) texture->Destroy();
        cover->Destroy();
    }
}
AT_LOAD(safemode::SmallGames::WhenLeft("quillarc", &ForgetCovers));

// Null for what is no picture.
engine::Task<engine::Ref<engine::Texture>> Decode(engine::WebRequestRef answer) {
    const R2_Outcome decoded = co_await R2_AssetUpdater::Decode(std::make_shared<const std::string>(answer->Text()),
                                                                R2_Type::Texture, answer->Url());
    co_return decoded ? std::get<engine::Ref<engine::Texture>>(decoded.data) : nullptr;
}

engine::Task<SpriteRef> Fetch(std::string url, std::string imageId) {
    const std::string file =
        engine::TheDataFolder().PathOf(DownloadPath("quillarc/" + engine::Replace(imageId, "/", "_") + ".png"));
    if (engine::TheDataFolder().Has(file)) {
        const auto kept = engine::WebRequest::Get("file://" + file);
        co_await kept->Send();
        const auto texture = kept->Succeeded() ? co_await Decode(kept) : nullptr;
        if (texture) co_return &engine::Sprite::Make(*texture);
        engine::TheDataFolder().Delete(file);  // damaged
    }
    const auto request = engine::WebRequest::Get(url);
    co_await request->Send();
    const auto texture = request->Succeeded() ? co_await Decode(request) : nullptr;
    if (!texture) {
        engine::LogWarning("[LoadImage] Failed to download cover: " + url + ", Error: " + request->Error());
        co_return SpriteRef();
    }
    const SpriteRef sprite = &engine::Sprite::Make(*texture);
    std::string picture = request->Text();
    if (!picture.starts_with("\x89PNG")) {
        const auto png = co_await engine::TheWorkers().Run([pixels = texture->Read()] { return pixels.Png(); });
        picture.assign(png.begin(), png.end());
    }
    engine::TheDataFolder().Write(file, std::move(picture));
    co_return sprite;
}

}  // namespace

void SongCard::Setup(const SongInfoRef& info) {
    songInfo = info;
    if (!info) return;
    if (_songName) _songName->text = TitleNamed(info->songName);
    if (_author) _author->text = ArtistNamed(info->author);
    UpdateStar();
    LoadImage(info->urlCover, info->id);
    if (!_buttonPlay) return;
    _buttonPlay->clicked -= {this, &SongCard::Play};  // a card may be set up again
    _buttonPlay->clicked += {this, &SongCard::Play};
}
void SongCard::Play() { EventManager::Publish(GameEvent::PlaySong, songInfo); }

void SongCard::UpdateStar() {
    const int stars = GlobalService::userData().GetStars(songInfo->id);
    for (std::size_t i = 0; i < _stars.size() && static_cast<int>(i) < stars; ++i) _stars[i]->On();
}

engine::Task<> SongCard::LoadImage(std::string url, std::string imageId) {
    if (url.empty()) co_return;
    engine::Task<SpriteRef>& load = (*covers)[imageId];
    if (!load || (load.Done() && !load.Result())) load = Fetch(url, imageId);
    const SpriteRef sprite = co_await engine::Task<SpriteRef>(load);
    if (sprite && _songCover) _songCover->sprite = sprite;
}

}  // namespace game::quillarc
