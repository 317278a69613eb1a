// From described records to JSON.
#include <cxxabi.h>

#include <charconv>
#include <nlohmann/json.hpp>

#include "engine/base/json/Json.h"

namespace engine {
namespace {

class Writer {
public:
    Writer(JsonForm form, JsonDialect dialect)
        : indent_(form == JsonForm::Compact       ? 0
                  : dialect == JsonDialect::Plain ? 4
                                                  : 2),
          dialect_(dialect) {}

    void Value(const Type& type, const void* from) {
        switch (type.kind) {
            case TypeKind::Int:
                if (type.size == 8 && !type.isSigned) Number(*static_cast<const std::uint64_t*>(from));
                else Number(type.ReadInt(from));
                break;
            case TypeKind::Enum: Number(type.ReadInt(from)); break;
            case TypeKind::Float:
                if (type.size == sizeof(float)) Real(*static_cast<const float*>(from));
                else Real(*static_cast<const double*>(from));
                break;
            case TypeKind::Bool: out += *static_cast<const bool*>(from) ? "true" : "false"; break;
            case TypeKind::Text: Text(*static_cast<const std::string*>(from)); break;
            case TypeKind::List: List(type, from); break;
            case TypeKind::Map:
                Open('{');
                type.map->each(from, [&](const std::string& key, const void* value) {
                    Key(key);
                    Value(type.element(), value);
                });
                Close('}');
                break;
            case TypeKind::Optional:
            case TypeKind::Shared: Holder(type, from); break;
            case TypeKind::Record: Record(type, from); break;
            case TypeKind::Json: Tree(*static_cast<const Json*>(from)); break;
            case TypeKind::Ref:
            case TypeKind::Event: out += "null"; break;
        }
    }
    std::string out;

private:
    static constexpr int kDeepest = 256;

    void Record(const Type& type, const void* from) {
        if (type.record.toText) return Text(type.record.toText(from));
        Open('{');
        for (const Member& member : type.fields) {
            const Type& of = member.type();
            if (member.Has(Mark::Is::LeftOut) || of.kind == TypeKind::Ref || of.kind == TypeKind::Event) continue;
            if (dialect_ == JsonDialect::Plain && (member.property || of.kind == TypeKind::Map)) continue;
            Key(member.key);
            member.Read(from, [&](const void* value) { Value(of, value); });
        }
        Close('}');
    }
    void List(const Type& type, const void* from) {
        const Type& element = type.element();
        const char* at = static_cast<const char*>(type.list->data(from));
        Open('[');
        for (std::size_t i = 0, n = type.list->size(from); i < n; ++i, at += element.size) {
            Separate();
            Value(element, at);
        }
        Close(']');
    }
    // A record that is held by its base class is written as the class that it really is.
    void Holder(const Type& type, const void* from) {
        const Held held = type.holder->held(from);
        const Type& element = type.element();
        if (!held.record) {
            out += dialect_ == JsonDialect::Plain && element.kind == TypeKind::Text ? "\"\"" : "null";
            return;
        }
        const Type* real = element.info && *held.type != *element.info ? FindType(*held.type) : &element;
        if (!real) {
            int status = 0;
            const std::unique_ptr<char, void (*)(void*)> name(
                abi::__cxa_demangle(held.type->name(), nullptr, nullptr, &status), &std::free);
            ThrowUnregistered(name ? name.get() : held.type->name());
        }
        Value(*real, held.record);
    }

    template <class T>
    void Number(T value) {
        char digits[32];
        out.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
    }
    template <class T>
    void Real(T value) {
        if (!std::isfinite(value)) {
            out += std::isnan(value) ? "\"NaN\"" : value > 0 ? "\"Infinity\"" : "\"-Infinity\"";
            return;
        }
        const std::size_t start = out.size();
        Number(value);
        if (out.find_first_of(".e", start) == out.npos) out += ".0";
    }
    void Text(const std::string& text) {
        const auto isPlain = [](char c) { return c >= ' ' && c < 127 && c != '"' && c != '\\'; };
        if (std::ranges::all_of(text, isPlain)) {
            out.append(1, '"').append(text) += '"';
            return;
        }
        // What is not UTF-8 is replaced, or the file could never be read again.
        out += Json(text).dump(-1, ' ', false, Json::error_handler_t::replace);
    }
    void Tree(const Json& json) {
        if (!json.is_structured()) {
            out += json.dump(-1, ' ', false, Json::error_handler_t::replace);
            return;
        }
        const bool isList = json.is_array();
        Open(isList ? '[' : '{');
        for (const auto& [key, value] : json.items()) {
            if (isList) Separate();
            else Key(key);
            Tree(value);
        }
        Close(isList ? ']' : '}');
    }

    void Open(char bracket) {
        if (++depth_ > kDeepest) throw std::runtime_error("cannot be written: records that hold each other");
        out += bracket;
        isFirst_ = true;
    }
    void Close(char bracket) {
        --depth_;
        if (!isFirst_) Break();
        out += bracket;
        isFirst_ = false;
    }
    void Separate() {
        if (!isFirst_) out += ',';
        isFirst_ = false;
        Break();
    }
    void Key(const std::string& key) {
        Separate();
        Text(key);
        out += indent_ ? ": " : ":";
    }
    void Break() {
        if (indent_) out.append(1, '\n').append(static_cast<std::size_t>(depth_ * indent_), ' ');
    }

    int indent_;
    JsonDialect dialect_;
    int depth_ = 0;
    bool isFirst_ = true;
};

}  // namespace

std::string WriteJson(const Type& type, const void* value, JsonForm form, JsonDialect dialect) {
    Writer writer(form, dialect);
    writer.Value(type, value);
    return std::move(writer.out);
}

}  // namespace engine
