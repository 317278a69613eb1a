#include "game/kit/container/BindingId.h"

namespace game {

std::size_t BindingId::Hash() const {
    return std::hash<TypeId>()(type_) * 397 + (identifier_ ? identifier_->Hash() : 0) + 0x3EB19F93;
}

std::string BindingId::ToString() const {
    if (!identifier_) return std::string(type_.name);
    return fmt::format("(Type: {}, ID: {})", type_.name, identifier_->Text());
}

bool operator==(const BindingId& a, const BindingId& b) {
    if (a.type_ != b.type_ || !a.identifier_ != !b.identifier_) return false;
    return !a.identifier_ || a.identifier_->Equals(*b.identifier_);
}

}  // namespace game
