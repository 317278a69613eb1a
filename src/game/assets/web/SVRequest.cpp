/*
 * Posts names and values as a form on construction, and turns the answer into `data` or an error
 * when `keepWaiting` is first called after the request is done.
 */
#include "game/assets/web/SVRequest.h"

#include <nlohmann/json.hpp>

#include "engine/time/Clock.h"

namespace game {
namespace {

engine::WebHeaders FormOf(const std::vector<std::string>& keyvalues) {
    if (keyvalues.size() % 2 != 0) throw std::invalid_argument("a form needs a value for each name");
    engine::WebHeaders form;
    for (std::size_t i = 0; i < keyvalues.size(); i += 2) form.emplace_back(keyvalues[i], keyvalues[i + 1]);
    // At 1.5 seconds of game time this sends "1500".
    if (form.empty()) form.emplace_back("t", std::to_string(std::llrint(engine::TheClock().time * 1000)));
    return form;
}

}  // namespace

SVRequest::SVRequest(std::string url, const std::vector<std::string>& keyvalues)
    : www(engine::WebRequest::PostForm(std::move(url), FormOf(keyvalues))) {
    www->Send();
}

// The answer is parsed here, once, so `isDone` stays false until someone polls. Valid JSON that is
// no object, such as "[1]", counts as an error too.
bool SVRequest::keepWaiting() {
    if (_isDone || !www->Done()) return !_isDone;
    _isDone = true;
    engine::Problems problems;
    engine::Json answer = www->Succeeded() ? engine::ParseJson(www->Text(), problems) : engine::Json();
    _isError = !answer.is_object();
    if (!_isError) data = std::make_shared<engine::Json>(std::move(answer));
    return false;
}

}  // namespace game
