#pragma once
#include "engine/scene/Asset.h"

namespace game {

// The ids of the themes there are (resources/themes/catalogue.json).
class ThemeCatalogue : public engine::Asset {
public:
    std::vector<std::string> ordinary;   // each has a template, built in or in the remote catalogue
    std::vector<std::string> shop;       // in the order of their cards
    std::vector<std::string> dark;       // they do without the usual overlay of a mood change
    std::vector<std::string> countries;  // their cards go first when the song has one of them
    DESCRIBED(ThemeCatalogue, ordinary, shop, dark, countries)
};

const ThemeCatalogue& TheThemeCatalogue();

}  // namespace game
