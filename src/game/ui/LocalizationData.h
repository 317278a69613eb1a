#pragma once
#include "engine/base/events/Event.h"

namespace game::LocalizationData {

// What a key reads in the player's language, else in English. A key without a text answers the fallback; without one
// it is an error in the log, and answers itself. The texts are resources/texts/CODE/FOLDER.json.
std::string Get(std::string_view key, std::string_view fallback = {});
bool Has(std::string_view key);

struct Placeholder {
    std::string_view mark;  // as the text writes it
    engine::Argument value;
};
// A key's text with its placeholders filled: Fill("636", {{"[level]", 3}}), Fill("1054", {{"{0}", a}, {"{1}", b}}).
// What is filled in is not searched for further marks.
std::string Fill(std::string_view key, std::initializer_list<Placeholder> placeholders, std::string_view fallback = {});

// "English", "German", ...: from the device until the player chooses one. Unknown names change nothing.
const std::string& CurrentLanguage();
std::string_view CurrentLanguageCode();
std::vector<std::string> LanguagesWithTexts();
void SetLanguage(std::string_view name);
engine::Event<>& OnLocalize();  // another one was chosen

}  // namespace game::LocalizationData
