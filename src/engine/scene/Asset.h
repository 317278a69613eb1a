#pragma once
#include "engine/base/types/Ref.h"
#include "engine/base/types/Type.h"

namespace engine {

// A record that lives in a file of its own and is shared by all who use it: settings of a shop, a list of themes.
// Its file names the type first:
//
//     { "ShopSettings": { "price": 3, "banner": "pictures/shop/banner" } }
//
// Textures, clips and the like need no such base: any Object can be an asset once its kind is known (see Assets.h).
class Asset : public Object {
public:
    const std::string& Path() const { return path_; }
    DESCRIBED(Asset)

protected:
    virtual void OnEnabled() {}   // its fields are read
    virtual void OnDisabled() {}  // it is released, at the latest when the run ends

private:
    friend class Assets;
    std::string path_;
};

}  // namespace engine
