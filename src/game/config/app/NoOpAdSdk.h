/*
 * Stands in for an ad provider where none is to be installed.
 */
#pragma once
#include "game/config/app/BaseAdSdk.h"

namespace game {

class NoOpAdSdk : public BaseAdSdk {
public:
    void Install() override;
    void Uninstall() override;
    DESCRIBED(NoOpAdSdk)
};

}  // namespace game
