/*
 * Builds a sheet's address by putting the file name straight after the configured server; no slash
 * is added between them, so that setting has to end in one.
 */
#include "game/config/app/LinkConfig.h"

#include "engine/files/Settings.h"

namespace game {

std::string OnServer(const char* file) {
    return engine::TheSettings().Text("config.server", "https://config.noctavia.example/ConfigGenenal/") + file;
}

}  // namespace game
