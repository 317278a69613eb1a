#pragma once

// What the shop sells for diamonds: the coins that open songs or, where those are switched off, the profile's tokens.
namespace game::ShopCoins {

bool AreTokens();
int Balance();
void Add(int amount);  // the caller saves the profile

}  // namespace game::ShopCoins
