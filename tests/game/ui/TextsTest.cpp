#include <fstream>
#include <regex>
#include <set>

#include "../TestRun.h"
#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "game/config/app/GameConst.h"
#include "game/settings/LanguageDisplay.h"
#include "game/ui/LocalizationData.h"

using namespace game;

namespace {

namespace fs = std::filesystem;
using Texts = std::map<std::string, std::string>;

std::string Read(const fs::path& file) { return (std::ostringstream() << std::ifstream(file).rdbuf()).str(); }

Texts TextsOf(const fs::path& file) {
    Texts texts;
    engine::ReadJson(engine::TypeFor<Texts>::Get(), &texts, Read(file));
    return texts;
}

Texts TextsIn(const std::string& code) {
    Texts all;
    for (const auto& file : fs::directory_iterator("resources/texts/" + code)) all.merge(TextsOf(file.path()));
    return all;
}

void CollectKeys(const fs::path& folder, const std::string& extension, const std::regex& use,
                 std::set<std::string>& keys) {
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != extension) continue;
        const std::string text = Read(entry.path());
        for (std::sregex_iterator it(text.begin(), text.end(), use), end; it != end; ++it) keys.insert((*it)[1]);
    }
}

struct LocalizedTexts : TestRun {
    engine::Label& Make(const std::string& parts) {
        read = engine::Template::Read(R"({ "name": "Hint", "RectBox": {}, )" + parts + " }", "test");
        engine::Entity& hint = engine::Copy(*read);
        Frames();
        return *hint.Get<engine::Label>();
    }
    std::unique_ptr<engine::Template> read;
};

}  // namespace

TEST_F(LocalizedTexts, AreThereWhereCodeAndDataAskForThem) {
    std::set<std::string> keys;
    CollectKeys("src/game", ".cpp", std::regex(R"re(LocalizationData::(?:Get|Fill)\(\s*"([^"]+)"\s*[,)])re"), keys);
    const std::regex inData(R"re("NewUILocalize":\s*\{\s*"key":\s*"([^"]+)"(?!,\s*"defaultText"))re");
    for (const char* folder : {"resources/templates", "resources/scenes"}) CollectKeys(folder, ".json", inData, keys);
    ASSERT_TRUE(keys.contains("364") && keys.contains("loading.retry"));
    const Texts english = TextsIn("en");
    for (const std::string& key : keys) EXPECT_TRUE(english.contains(key)) << key;
}

TEST_F(LocalizedTexts, AreThereInEachLanguage) {
    for (const auto& english : fs::directory_iterator("resources/texts/en")) {
        for (const auto& language : fs::directory_iterator("resources/texts")) {
            const fs::path file = language.path() / english.path().filename();
            Texts texts = TextsOf(file);
            for (const auto& [key, text] : TextsOf(english)) EXPECT_NE(texts[key], "") << key << " is not in " << file;
        }
    }
}

// German keeps some titles as they are.
TEST_F(LocalizedTexts, NameSongsAndComposersInJapanese) {
    std::set<std::string> titles, composers;
    CollectKeys("resources/songs", ".json", std::regex(R"re("title": "([^"]+)")re"), titles);
    CollectKeys("resources/songs", ".json", std::regex(R"re("composer": "([^"]+)")re"), composers);
    for (const char* game : {"resources/config/merrowin", "resources/config/tamborel"}) {
        CollectKeys(game, ".json", std::regex(R"re("(?:songName|Name)": "([^"]+)")re"), titles);
        CollectKeys(game, ".json", std::regex(R"re("(?:artistName|ArtistName)": "([^"]+)")re"), composers);
    }
    CollectKeys("resources/vellotap", ".tsv", std::regex(R"(\n[^\t]+\t([^\t]+)\t)"), titles);
    CollectKeys("resources/vellotap", ".tsv", std::regex(R"(\n[^\t]+\t[^\t]+\t([^\t]+)\t)"), composers);
    ASSERT_TRUE(titles.contains("Mountain King") && composers.contains("Grieg"));
    const Texts japanese = TextsIn("ja");
    for (const std::string& title : titles) EXPECT_TRUE(japanese.contains("songTitle." + title)) << title;
    for (const std::string& name : composers) EXPECT_TRUE(japanese.contains("songArtist." + name)) << name;
}

TEST_F(LocalizedTexts, KeepTheirPlaceholdersInTranslation) {
    const std::regex mark(R"(\{\d|\[\w+\])");  // each language may write a number its own way
    const auto marksIn = [&](const std::string& text) {
        return std::set<std::string>(std::sregex_token_iterator(text.begin(), text.end(), mark), {});
    };
    const Texts english = TextsIn("en");
    for (const char* code : {"de", "ja"}) {
        for (const auto& [key, text] : TextsIn(code)) {
            if (english.contains(key)) EXPECT_EQ(marksIn(text), marksIn(english.at(key))) << key << " in " << code;
        }
    }
}

TEST_F(LocalizedTexts, FollowTheLanguage) {
    engine::TheDevice().languages = {"de-AT", "en-US"};
    engine::Label& hint = Make(R"("Label": {}, "NewUILocalize": { "key": "loading.retry", "additionalText": "!" })");
    EXPECT_EQ(hint.text, "Noch einmal !");
    LocalizationData::SetLanguage("English");
    EXPECT_EQ(hint.text, "Try again !");
    hint.Owner().SetActive(false);
    LocalizationData::SetLanguage("German");
    EXPECT_EQ(hint.text, "Try again !");
    hint.Owner().SetActive(true);
    EXPECT_EQ(hint.text, "Noch einmal !");
}

TEST_F(LocalizedTexts, AreThoseOfThePhonesFirstLanguageThatHasThem) {
    engine::TheDevice().languages = {"fr-FR"};
    EXPECT_EQ(LocalizationData::CurrentLanguage(), "French");
    EXPECT_EQ(LanguageDisplay::LanguageOfTexts(), "English");
    engine::ThePreferences().SetText(GameConst::CACHE_LANGUAGE, "French");  // as the start keeps it
    engine::ThePreferences().Save();
    NextRun();
    engine::TheDevice().languages = {"fr-FR", "de-DE"};
    EXPECT_EQ(LanguageDisplay::LanguageOfTexts(), "German") << "nobody has chosen French";
}

TEST_F(LocalizedTexts, TakeWhatTheLabelSaysForTheKey) {
    engine::TheDevice().languages = {"de"};
    EXPECT_EQ(Make(R"("Label": { "text": "tile.all" }, "NewUILocalize": { "toUpper": true })").text, "ALLE BAHNEN");
    EXPECT_EQ(Make(R"("Label": {}, "NewUILocalize": { "key": "none", "defaultText": "Hi", "isBold": true })").text,
              "<b>Hi</b>");
    EXPECT_EQ(Make(R"("Label": {}, "NewUILocalize": {})").text, "");
}
