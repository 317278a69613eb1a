/*
 * Reads three keys from the settings anew at each call, so that none is written in the code.
 */
#include "game/app/GameConst.h"

#include "engine/files/Settings.h"

namespace game::GameConst {

std::string SecretKey() { return engine::TheSettings().Text("files.key"); }
std::string GetOldEncryptionKey() { return engine::TheSettings().Text("config.key"); }
std::string GetEncryptionKey() { return engine::TheSettings().Text("game.key"); }

}  // namespace game::GameConst
