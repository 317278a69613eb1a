#pragma once
#include "engine/base/Log.h"
#include "engine/base/json/Json.h"

namespace game {

using ConfigSection = std::shared_ptr<engine::Json>;

// A section as a record. One that is absent or makes no sense gives the record's defaults.
template <class T>
T ReadSection(const ConfigSection& section) {
    T record{};
    if (!section) return record;
    const engine::Problems problems = FromJson(record, *section, engine::kReplacingJson);
    if (problems.empty()) return record;
    engine::LogWarning("remote configuration: " + ToText(problems));
    return T{};
}

// A member of the remote configuration whose record belongs to another part of the game. Only those who read it need
// that record's header, so a change there does not rebuild everything: `config.layout2020->rows`. As a bool it says
// whether the configuration has it.
template <class T>
class Section : public ConfigSection {
public:
    using ConfigSection::operator=;
    const T& operator*() const {
        if (!record_ || source_.get() != get()) record_ = std::make_shared<T>(ReadSection<T>(source_ = *this));
        return *record_;
    }
    const T* operator->() const { return &**this; }

private:
    mutable ConfigSection source_;  // what the record was read from
    mutable std::shared_ptr<T> record_;
};

}  // namespace game

template <class T>
struct engine::TypeFor<game::Section<T>> : TypeFor<game::ConfigSection> {};
