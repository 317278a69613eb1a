#pragma once
#include "engine/base/types/Type.h"

namespace game {

// What a feature's settings say beside "on" or "off". Remote values are read into it by member name or key, ignoring
// letter case; what they leave out stays as the record has it.
struct EmptyFeatureConfig {
    DESCRIBED(EmptyFeatureConfig)
};

// The settings of a live event, which also say which version of its catalogue to load.
class ICatalogVersionedConfig {
public:
    virtual ~ICatalogVersionedConfig() = default;
    virtual std::string GetCatalogVersion() const = 0;
};

}  // namespace game
