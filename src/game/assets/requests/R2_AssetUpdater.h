#pragma once
#include "game/assets/requests/R2_Asset.h"

namespace game {

// What one source made of a request: its object, or why there is none.
struct R2_Outcome {
    R2_Data data = {};
    std::string error = {};
    static R2_Outcome Failed(std::string why) { return {.error = std::move(why)}; }
    explicit operator bool() const { return error.empty(); }
};

// Leads a started request through the sources that its location names, until one has it.
struct R2_AssetUpdater {
    // Over when the request has ended and, for an updatable one, its local copy has been refreshed.
    static engine::Task<> StartLoad(std::shared_ptr<R2_Asset> asset);

    // The request's own base path for that source, else the shared one; with a final slash unless it is empty.
    static std::string GetBasePath(const R2_Asset& asset, R2_AssetLocation source);
    static std::string LocalCopyOf(const R2_Asset& asset);  // always inside the folder of local copies
    static bool IsInWebCache(const std::string& url);
    static bool IsHere(const R2_Asset& asset);  // it can be had without the network, unless its file is damaged

    // A file's content as an object of that type. Pictures are decoded on a worker.
    static engine::Task<R2_Outcome> Decode(std::shared_ptr<const std::string> file, R2_Type type, std::string name,
                                           engine::Ref<engine::Texture> target = {});
    // The body as text. Gives up after `timeout` seconds in all (0: no limit), or when nothing arrives for as long as
    // the loader's configuration allows.
    static engine::Task<R2_Outcome> Download(std::string url, float timeout, std::function<void(float)> onProgress);
};

}  // namespace game
