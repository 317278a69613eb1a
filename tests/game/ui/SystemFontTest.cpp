#include "../TestRun.h"
#include "engine/draw/text/Fonts.h"
#include "engine/host/Journal.h"
#include "engine/scene/Assets.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/fonts/SystemFontNameList.h"
#include "game/ui/fonts/SystemFontReplaceComponent.h"
#include "game/ui/fonts/SystemFontReplacer.h"

using namespace game;

using SystemFonts = TestRun;

TEST_F(SystemFonts, AreFoundByPartsOfNamesOrByPatterns) {
    const std::string files[] = {"/thai/Droid.ttf", "/f/NotoSansThai-Bold.ttf", "/f/C++(Mono.otf"};
    for (const auto& [pattern, found] : std::map<std::string, std::string>{
             {"THAI", files[1]}, {"noto.*bold", files[1]}, {"Noto Sans", ""}, {"ttf", ""}, {"c++(", files[2]}}) {
        EXPECT_EQ(SystemFontReplacer::FindFont(files, pattern, true), found) << pattern;
    }
}

TEST_F(SystemFonts, FollowTheLanguageAndTellAnalytics) {
    engine::TheJournal().Keep();
    const auto told = [](std::string_view text) {
        return std::ranges::count_if(engine::TheJournal().Lines(),
                                     [&](const std::string& line) { return line.find(text) != line.npos; });
    };
    const auto fonts = [] { return engine::TheFonts().WithFallback("Manrope"); };
    const auto names = engine::TheAssets().Load<SystemFontNameList>("config/SystemFonts");
    names->settings.push_back({"DE", {"No such font", "Nor this"}});
    names->settings.push_back({"fr", {}});
    SystemFontReplacer::RegisterAndApplyFont("Manrope");
    engine::Create("Fonts").Add<SystemFontReplaceComponent>().fontNameAsset = names;
    for (int i = 0; i < 600 && fonts() == "Manrope"; ++i) Frames();  // a worker lists the device's fonts
    EXPECT_EQ(fonts(), "Manrope,Noto Sans");
    EXPECT_EQ(told("Loaded via OS Path"), 1);

    LocalizationData::SetLanguage("Korean");
    SystemFontReplacer::UpdateFallbackFont();  // has it already
    SystemFontReplacer::RegisterAndApplyFont("Manrope");
    EXPECT_EQ(fonts(), "Manrope,Noto Sans CJK KR");
    EXPECT_EQ(told("Loaded via OS Name"), 1);
    EXPECT_EQ(told("system_font_load_start"), 2);

    LocalizationData::SetLanguage("German");
    LocalizationData::SetLanguage("French");
    EXPECT_EQ(fonts(), "Manrope,Noto Sans CJK KR");
    EXPECT_EQ(told("Font not found on system paths or names"), 2);
    EXPECT_EQ(told("Font name buffer is empty for this language"), 1);
}
