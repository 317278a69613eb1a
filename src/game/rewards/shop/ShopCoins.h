#pragma once
#include "engine/base/Prelude.h"

// What the shop sells for diamonds: the coins that open songs or, where those are switched off, the profile's tokens.
namespace game::ShopCoins {

struct Pack {
    int price = 0;  // diamonds
    int amount = 0;
};
std::vector<Pack> Packs();  // on sale; none where the configuration names no prices

bool AreTokens();
int Balance();
void Add(int amount, const char* reason);  // for analytics; the caller saves the profile

}  // namespace game::ShopCoins
