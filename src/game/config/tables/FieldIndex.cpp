#include "game/config/tables/FieldIndex.h"

#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

template <class Indices>
auto* FindIndex(Indices& indices, std::string_view field) {
    const auto found = indices.find(field);
    if (found != indices.end()) return &found->second;
    LogV2::LogError(field.empty() ? "Index not found 1." : "Index not found 1: " + std::string(field));
    return static_cast<decltype(&found->second)>(nullptr);
}

}  // namespace

FieldIndex::FieldIndex(const engine::Type& record, const std::string& field) : field_(record.Field(field)) {
    if (!field_) throw std::invalid_argument("no such field: " + field);
    isText_ = field_->type().kind == engine::TypeKind::Text;
}

void FieldIndex::Add(std::shared_ptr<void> record) {
    field_->Read(record.get(), [&](const void* value) {
        const FieldKey key =
            isText_ ? FieldKey(*static_cast<const std::string*>(value)) : FieldKey(field_->type().ReadInt(value));
        entries_[key].push_back(record);
    });
}

void FieldIndex::Check(const FieldKey& value) const {
    if (std::holds_alternative<std::string>(value) != isText_) {
        throw std::invalid_argument("Index type and search key mismatch");
    }
}

const FieldIndex::Entries* FieldIndex::Find(const All& indices, std::string_view field, const FieldKey& value) {
    const FieldIndex* index = FindIndex(indices, field);
    if (!index) return nullptr;
    index->Check(value);
    const auto found = index->entries_.find(value);
    return found == index->entries_.end() ? nullptr : &found->second;
}
void FieldIndex::Remove(All& indices, std::string_view field, const FieldKey& value) {
    FieldIndex* index = FindIndex(indices, field);
    if (!index) return;
    index->Check(value);
    index->entries_.erase(value);
}
void FieldIndex::ThrowMissing(const std::string& field) { throw std::invalid_argument("Index not found 2" + field); }

}  // namespace game
