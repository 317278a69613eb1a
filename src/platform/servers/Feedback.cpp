// Takes what players write in the feedback popup.
#include <nlohmann/json.hpp>

#include "engine/host/Journal.h"
#include "platform/servers/Routes.h"

namespace platform::servers {
namespace {

Answer PostFeedback(const Request& request) {
    const Json entry{{"game_id", request.Form("game_id")}, {"feedback", request.Form("feedback")}};
    engine::TheJournal().Note("server", "feedback " + request.Form("feedback"));
    State()["feedback"].push_back(entry);
    SaveState();
    return Answer::Of(Json::object());
}

AT_LOAD(AddRoute("POST", "/spin-off-post-user-feedback", &PostFeedback));

}  // namespace
}  // namespace platform::servers
