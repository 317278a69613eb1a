#include "engine/scene/reading/Bases.h"

#include <cxxabi.h>

namespace engine {
namespace {

std::string FullName(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                      &std::free);
    return name ? name.get() : type.name();
}

std::optional<std::ptrdiff_t> OffsetOf(const std::type_info& type, std::string_view wanted) {
    if (FullName(type) == wanted) return 0;
    if (const auto* one = dynamic_cast<const abi::__si_class_type_info*>(&type)) {
        return OffsetOf(*one->__base_type, wanted);
    }
    if (const auto* many = dynamic_cast<const abi::__vmi_class_type_info*>(&type)) {
        for (unsigned i = 0; i < many->__base_count; ++i) {
            const auto& base = many->__base_info[i];
            if (base.__is_virtual_p()) continue;
            if (const auto inside = OffsetOf(*base.__base_type, wanted)) return base.__offset() + *inside;
        }
    }
    return std::nullopt;
}

}  // namespace

void* FindBase(Object& object, std::string_view fullName) {
    using Known = std::map<std::pair<const std::type_info*, std::string>, std::optional<std::ptrdiff_t>, std::less<>>;
    static Known known;  // follows from the classes alone
    const std::type_info& type = typeid(object);
    auto at = known.find(std::pair(&type, std::string(fullName)));
    if (at == known.end()) at = known.emplace(std::pair(&type, fullName), OffsetOf(type, fullName)).first;
    return at->second ? static_cast<char*>(dynamic_cast<void*>(&object)) + *at->second : nullptr;
}

}  // namespace engine
