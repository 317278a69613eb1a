#include "engine/web/WebRequest.h"

#include "engine/base/Log.h"
#include "engine/draw/Texture.h"
#include "engine/files/FileWriter.h"
#include "engine/host/Device.h"
#include "engine/host/Journal.h"
#include "engine/sound/Clip.h"
#include "engine/sound/Samples.h"
#include "engine/time/Clock.h"
#include "engine/time/Workers.h"
#include "engine/web/Web.h"

namespace engine {
namespace {
constexpr int kMostRedirects = 20;
constexpr double kLongestSilence = 30;  // seconds without a byte

bool SameName(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) {
        const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? c + 32 : c; };
        return lower(x) == lower(y);
    });
}
bool IsCredential(std::string_view header) {
    return std::ranges::any_of(std::array{"Authorization", "Cookie", "x-access-token", "accesskey"},
                               [&](const char* name) { return SameName(header, name); });
}
std::string NameOf(std::string_view url) {
    url = url.substr(0, url.find_first_of("?#"));
    return std::string(url.substr(url.rfind('/') + 1));
}
}  // namespace

// ---------------------------------------------------------------- asking
WebRequestRef WebRequest::Make(std::string method, std::string url) {
    auto request = std::make_shared<WebRequest>();
    request->url_ = std::move(url);
    request->exchange_->method = std::move(method);
    return request;
}
WebRequestRef WebRequest::Post(std::string url, std::string body, std::string type) {
    auto request = Make("POST", std::move(url));
    request->exchange_->body = std::move(body);
    request->SetHeader("Content-Type", std::move(type));
    return request;
}
WebRequestRef WebRequest::PostJson(std::string url, std::string json) {
    return Post(std::move(url), std::move(json), "application/json");
}
WebRequestRef WebRequest::PostForm(std::string url, const WebHeaders& fields) {
    std::string body;
    for (const auto& [name, value] : fields) {
        body += (body.empty() ? "" : "&") + EscapeUrl(name) + "=" + EscapeUrl(value);
    }
    return Post(std::move(url), std::move(body), "application/x-www-form-urlencoded");
}
WebRequestRef WebRequest::Put(std::string url, std::string body, std::string type) {
    auto request = Post(std::move(url), std::move(body), std::move(type));
    request->exchange_->method = "PUT";
    return request;
}
void WebRequest::SetHeader(std::string name, std::string value) {
    if ((name + value).find_first_of("\r\n") != std::string::npos) throw std::invalid_argument("a header is one line");
    std::erase_if(exchange_->headers, [&](const auto& h) { return SameName(h.first, name); });
    exchange_->headers.emplace_back(std::move(name), std::move(value));
}
void WebRequest::SaveTo(std::string file) { exchange_->saveTo = std::move(file); }

Task<> WebRequest::Send(Delegate<void(WebRequest&)> done) {
    if (std::exchange(sent_, true)) throw std::logic_error("a request is sent once: " + WithoutQuery(url_));
    call_ = std::move(done);
    since_ = TheClock().Real();
    heardAt_ = waitsSince_ = TheClock().unscaledTime;
    exchange_->url = url_;
    sentInFrame_ = TheClock().frame;
    TheWeb().Begin(shared_from_this());
    return task_.Task();
}
void WebRequest::Abort() {
    if (sent_ && !done_) aborted_ = true;
}

// ---------------------------------------------------------------- on its way
void WebRequest::SetOut(WebFault fault) {
    using enum WebFault::Kind;
    fault_ = fault;
    if (fault.kind == Cut) exchange_->saveTo.clear();  // half a file never gets its name
    if (fault.kind == None || fault.kind == Cut || TheDevice().network == Network::None) Carry();
    else if (fault.kind == Garbage) {
        exchange_->answerHeaders = {{"Content-Type", "text/html"}};
        AnswerExchange(*exchange_, 200, "<!DOCTYPE html><html><body>Welcome!</body></html>");
    } else if (fault.kind == Status) {
        const int status = static_cast<int>(fault.value);
        AnswerExchange(*exchange_, status, status < 400 ? "" : R"({"message":"a fault was asked for"})");
    }
}
void WebRequest::Carry() {
    if (fault_.kind != WebFault::Kind::Cut) fault_ = {};
    TheFileWriter().Flush(exchange_->saveTo);  // or an older deletion could take the new file away
    if (TheWeb().Carry(exchange_)) underWay_.emplace();
    else underWay_.reset();
}
bool WebRequest::Step() {
    if (TheClock().frame == sentInFrame_) return false;
    if (fault_.kind == WebFault::Kind::Slow && !aborted_ && TheClock().Real() - since_ >= fault_.value) Carry();
    if (aborted_) Finish("the request was aborted");
    else if (exchange_->over) {
        if (fault_.kind == WebFault::Kind::Cut && exchange_->error.empty()) {
            exchange_->answer.resize(exchange_->answer.size() / 2);
            exchange_->error = "the connection was cut";
        }
        if (FollowRedirect()) return false;
        std::string error = exchange_->error;
        if (error.empty() && exchange_->status >= 400) error = exchange_->statusLine;
        if (error.empty() && exchange_->IsLoginPage()) error = "a login page answered";
        Finish(std::move(error));
    } else if (IsLate()) Finish("the request timed out");
    return done_;
}
bool WebRequest::IsLate() {
    const double now = TheClock().unscaledTime;
    if (std::exchange(heard_, Received()) != Received()) heardAt_ = now;
    return timeout_ > 0 ? now - waitsSince_ > timeout_ : now - heardAt_ > kLongestSilence;
}
bool WebRequest::FollowRedirect() {
    Exchange& old = *exchange_;
    if (!old.error.empty() || old.redirect.empty()) return false;
    if (old.redirect.starts_with("file:")) {  // only the game itself may ask for files
        old.error = "redirected to a file";
        return false;
    }
    if (redirects_++ == kMostRedirects) {
        old.error = "redirected without end";
        return false;
    }
    auto next = std::make_shared<Exchange>();
    next->method = old.method;
    next->url = old.redirect;
    next->headers = std::move(old.headers);
    next->saveTo = std::move(old.saveTo);
    if (old.status == 307 || old.status == 308) next->body = std::move(old.body);
    else if (old.method != "HEAD") {  // the answer lies elsewhere; the question is not asked again
        next->method = "GET";
        std::erase_if(next->headers, [](const auto& h) { return SameName(h.first, "Content-Type"); });
    }
    if (HostOf(next->url) != HostOf(old.url)) {  // what one host is told is no business of another
        std::erase_if(next->headers, [](const auto& h) { return IsCredential(h.first); });
    }
    exchange_ = std::move(next);
    Carry();
    return true;
}
void WebRequest::Finish(std::string error) {
    const std::string method = exchange_->method;
    if (!exchange_->over) Leave();
    error_ = std::move(error);
    done_ = true;
    underWay_.reset();
    if (TheJournal().On()) {
        TheJournal().Note("web", method + " " + WithoutQuery(url_) + " " +
                                     (NetworkError() ? "failed: " + error_ : std::to_string(Status())));
    }
    try {
        if (call_) call_(*this);
    } catch (...) {
        LogError("what follows the request " + WithoutQuery(url_) + " failed: " + WhatOf(std::current_exception()));
    }
    call_ = nullptr;
    task_.Complete();
}
// The transport may still write into the exchange, so what has come so far stays with it.
void WebRequest::Leave() {
    auto empty = std::make_shared<Exchange>();
    empty->received = exchange_->received.load();
    empty->expected = exchange_->expected.load();
    TheWeb().Forget(*exchange_);
    exchange_ = std::move(empty);
}

// ---------------------------------------------------------------- answers
float WebRequest::Progress() const {
    if (Succeeded()) return 1;
    const std::int64_t all = exchange_->expected;
    return all > 0 ? std::min(1.0f, static_cast<float>(exchange_->received) / static_cast<float>(all)) : 0;
}
std::string WebRequest::Header(std::string_view name) const { return done_ ? exchange_->Header(name) : ""; }
const WebHeaders& WebRequest::Headers() const {
    static const WebHeaders none;
    return done_ ? exchange_->answerHeaders : none;
}
const std::string& WebRequest::Text() const {
    static const std::string none;
    return done_ ? exchange_->answer : none;
}
std::span<const std::uint8_t> WebRequest::Bytes() const {
    const std::string& text = Text();
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}
Task<> WebRequest::OpenClip() {
    const auto self = shared_from_this();
    const Samples::File body(exchange_, &Text());
    opened_ = co_await TheWorkers().Run([body, name = NameOf(url_)] { return Samples::Open(body, name); });
}
Clip* WebRequest::AsClip() const {
    if (const auto opened = std::exchange(opened_, std::nullopt)) return Clip::Of(*opened, NameOf(url_));
    const auto bytes = Bytes();
    return Clip::Decode({bytes.begin(), bytes.end()}, NameOf(url_));
}
Texture* WebRequest::AsTexture() const { return Texture::Decode(Bytes(), NameOf(url_)); }

}  // namespace engine
