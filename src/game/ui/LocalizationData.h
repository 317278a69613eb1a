#pragma once
#include "engine/base/Event.h"

namespace game::LocalizationData {

// What a key reads in the player's language, else in English. A key without a text answers the fallback, or itself.
// The texts are resources/texts/CODE.json.
std::string Get(std::string_view key, std::string_view fallback = {});

// "English", "German", ...: from the device until the player chooses one. Unknown names change nothing.
const std::string& CurrentLanguage();
std::string_view CurrentLanguageCode();
void SetLanguage(std::string_view name);
engine::Event<>& OnLocalize();  // another one was chosen

}  // namespace game::LocalizationData
