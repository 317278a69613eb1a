#pragma once
#include "engine/web/WebRequest.h"

namespace game::vellotap {

// Single downloads that tell when they are over. Whatever goes wrong, they answer false and nothing.
// Unused in the game.
struct DownloadHelper {
    using GotClip = engine::Delegate<void(bool, engine::Clip*)>;
    using GotTexture = engine::Delegate<void(bool, engine::Texture*)>;
    using GotText = engine::Delegate<void(bool, const std::string&)>;
    using Saved = engine::Delegate<void(bool)>;

    static engine::Task<> IEDownLoadAudioClip(std::string url, GotClip complete, std::string nameSong = {});
    static engine::Task<> IEDownLoadTexture(std::string url, GotTexture complete);
    static engine::Task<> IEDownLoadText(std::string url, GotText completed);
    // Into a file of the data folder.
    static engine::Task<> IEDownloadAndSave(std::string url, std::string savedPath, Saved completed);
    static engine::Task<> IEDownloadBinaryAndSave(std::string url, std::string savedPath, GotText completed);
    static engine::Task<> IEDownloadMediaAndSave(std::string url, std::string savedPath, GotClip completed);
};

}  // namespace game::vellotap
