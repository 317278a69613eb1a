#include "game/home/dress/TMPFontAssetDownloader.h"

#include "engine/draw/text/Fonts.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "game/assets/Resources2.h"
#include "game/ui/LocalizationData.h"

namespace game {

std::string& TMPFontAssetDownloader::fontAsset() {
    static engine::PerRun<std::string> family;
    return *family;
}

bool TMPFontAssetDownloader::ShouldLoadFont() {
    static constexpr std::string_view special[] = {
        "Japanese", "Korean", "Chinese (Simplified)", "Chinese (Traditional)", "Vietnamese", "Hindi"};
    return std::ranges::count(special, LocalizationData::CurrentLanguage()) > 0;
}

void TMPFontAssetDownloader::OnFirstFrame() {
    if (ShouldLoadFont() && fontAsset().empty()) LoadFont();
}

void TMPFontAssetDownloader::LoadFont() const {
    Resources2::Load_AssetBundle<std::string>("font/arialunicode", [](const std::string& font) {
        constexpr const char* kFile = "fonts/special.ttf";
        engine::TheDataFolder().Write(kFile, font);
        engine::TheFileWriter().Flush();
        fontAsset() = engine::TheFonts().Add(engine::TheDataFolder().PathOf(kFile));
    });
}

}  // namespace game
