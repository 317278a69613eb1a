/*
 * Two ids are equal when their types match and they either both lack an identifier or hold equal
 * ones.
 */
#include "game/kit/container/BindingId.h"

#include <fmt/format.h>

namespace game {

std::string BindingId::ToString() const {
    if (!identifier_) return std::string(type_.name);
    return fmt::format("(Type: {}, ID: {})", type_.name, identifier_->Text());
}

bool operator==(const BindingId& a, const BindingId& b) {
    // The negations compare only whether an identifier is present.
    if (a.type_ != b.type_ || !a.identifier_ != !b.identifier_) return false;
    return !a.identifier_ || a.identifier_->Equals(*b.identifier_);
}

}  // namespace game
