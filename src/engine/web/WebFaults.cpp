#include "engine/web/WebFaults.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/host/ScriptCommands.h"
#include "engine/web/Web.h"

namespace engine {
namespace {

WebFault Parse(std::string_view text) {
    using enum WebFault::Kind;
    if (text == "silent") return {Silent};
    if (text == "garbage") return {Garbage};
    if (text == "cut") return {Cut};
    const bool isSlow = text.starts_with("slow=");
    const auto number = ParseNumber<double>(isSlow ? text.substr(5) : text);
    if (!number) throw std::invalid_argument("no such fault: " + std::string(text));
    return {isSlow ? Slow : Status, *number};
}

void WebCommand(std::span<const std::string> words) {
    if (words.size() < 2) throw std::invalid_argument("do web URLPART FAULT [TIMES]");
    TheWeb().faults.Set(words[0], words[1], words.size() > 2 ? NumberIn(words[2]) : 0);
}
AT_LOAD(AddScriptCommand("web", &WebCommand));

}  // namespace

void WebFaults::Set(const std::string& urlPart, std::string_view fault, int times) {
    std::erase_if(rules_, [&](const Rule& rule) { return rule.urlPart == urlPart; });
    if (fault != "ok") rules_.insert(rules_.begin(), {urlPart, Parse(fault), times});
}

WebFault WebFaults::Take(std::string_view url) {
    const auto rule = std::ranges::find_if(rules_, [&](const Rule& one) { return url.find(one.urlPart) != url.npos; });
    if (rule == rules_.end()) return {};
    const WebFault fault = rule->fault;
    if (rule->times > 0 && --rule->times == 0) rules_.erase(rule);
    return fault;
}

}  // namespace engine
