#include "game/assets/Resources2.h"

#include <filesystem>

#include "engine/draw/Texture.h"
#include "engine/files/DataFolder.h"
#include "engine/time/Workers.h"
#include "engine/web/WebRequest.h"
#include "game/assets/files/Encryption.h"

namespace game {

engine::Task<Resources2::LoadedTexture> Resources2::Load_Local(std::string fullPath) {
    std::optional<engine::Pixels> pixels =
        co_await engine::TheWorkers().Run([fullPath] { return engine::Pixels::Load(fullPath); });
    if (pixels) co_return LoadedTexture{engine::Texture::Make(*std::move(pixels), fullPath), ""};
    std::error_code unknown;
    co_return LoadedTexture{{}, std::filesystem::exists(fullPath, unknown) ? "" : "there is no file " + fullPath};
}

engine::Task<Resources2::LoadedTexture> Resources2::Load_WebCache(std::string url) {
    const std::string file = engine::TheDataFolder().PathOf("WebCache/" + Encryption::GetMD5Hash(url));
    if (!engine::TheDataFolder().Has(file)) {
        const engine::WebRequestRef request = engine::WebRequest::Get(url);
        request->SaveTo(file);
        co_await request->Send();
        if (!request->Succeeded()) co_return LoadedTexture{{}, request->Error()};
    }
    const LoadedTexture loaded = co_await Load_Local(file);
    if (!loaded.texture) engine::TheDataFolder().Delete(file);  // the next try may bring a better one
    co_return loaded;
}

}  // namespace game
