#include "game/home/dress/SpecialFonts.h"

#include "engine/draw/text/Fonts.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/ui/Label.h"
#include "game/assets/Resources2.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/text/TextTov.h"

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

void TMPTextReplacement::OnEnabled() {
    messages_.Add(MessageBusType::LanguageChanged, {*this, [this](const Message&) { CheckReplace(); }});
    Start(DelayTranslate());
}

engine::Routine TMPTextReplacement::DelayTranslate() const {
    co_await engine::Seconds(0.05);
    CheckReplace();
}

void TMPTextReplacement::CheckReplace() const {
    engine::Label* label = Owner().Get<engine::Label>();
    if (!label || !ShouldReplace() || Owner().Get<TextTov>()) return;
    if (shouldBoldAfterReplaced) label->weight = 800;
    if (const std::string& font = TMPFontAssetDownloader::fontAsset(); !font.empty()) {
        label->font = font;
        return;
    }
    if (LocalizationData::Has(label->text)) label->text = LocalizationData::Get(label->text);
    TextTov& replacement = Owner().Add<TextTov>();
    if (customFontAfterReplaced.empty()) return;
    replacement._isUseGameInitFont = false;
    label->font = customFontAfterReplaced;
}

}  // namespace game
