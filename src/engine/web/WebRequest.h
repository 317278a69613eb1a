#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/time/Errand.h"
#include "engine/time/Task.h"
#include "engine/web/Exchange.h"
#include "engine/web/WebFaults.h"

namespace engine {

class Clip;
class Samples;
class Texture;
class WebRequest;
using WebRequestRef = std::shared_ptr<WebRequest>;

// One question to the web, or to a file by a URL that begins with file://. The answer always comes with a later frame,
// whatever becomes of it.
//
//     auto request = WebRequest::Get(url);
//     request->SetTimeout(10);
//     co_await request->Send();            // or request->Send({this, &Shop::PricesCame});
//     if (request->Succeeded()) Show(request->Text());
class WebRequest : public std::enable_shared_from_this<WebRequest> {
public:
    static WebRequestRef Get(std::string url) { return Make("GET", std::move(url)); }
    static WebRequestRef Head(std::string url) { return Make("HEAD", std::move(url)); }
    static WebRequestRef Delete(std::string url) { return Make("DELETE", std::move(url)); }
    static WebRequestRef Post(std::string url, std::string body, std::string type = "application/octet-stream");
    static WebRequestRef PostJson(std::string url, std::string json);
    static WebRequestRef PostForm(std::string url, const WebHeaders& fields);
    static WebRequestRef Put(std::string url, std::string body, std::string type = "application/octet-stream");

    void SetHeader(std::string name, std::string value);  // an empty value sends the header without one
    void SaveTo(std::string file);  // the body of a success becomes this file, and is not kept in memory
    // In all, without the time that the app spends in the background. May change while it runs. Without one, 0, it is
    // given up after 30 seconds in which no byte came.
    void SetTimeout(float seconds) { timeout_ = seconds; }

    Task<> Send(Delegate<void(WebRequest&)> done = {});  // once
    void Abort();                                        // ends it by an error

    const std::string& Url() const { return url_; }
    bool Done() const { return done_; }
    float Progress() const;                                        // 0 to 1; while the length is unknown, 0
    std::int64_t Received() const { return exchange_->received; }  // bytes so far

    // --- when it is done
    bool Succeeded() const { return done_ && error_.empty(); }
    const std::string& Error() const { return error_; }
    bool NetworkError() const { return !error_.empty() && !HttpError(); }  // no answer, half of one, or a login page
    bool HttpError() const { return Status() >= 400; }                     // an answer that is an error
    int Status() const { return done_ ? exchange_->status : 0; }
    std::string Header(std::string_view name) const;  // in any case; empty when there is none
    const WebHeaders& Headers() const;
    const std::string& Text() const;
    std::span<const std::uint8_t> Bytes() const;
    Clip* AsClip() const;  // null, and a line in the log, when it is none
    Task<> OpenClip();     // by a worker, as it takes several milliseconds: AsClip is quick then
    Texture* AsTexture() const;

private:
    friend class Web;
    static WebRequestRef Make(std::string method, std::string url);
    void SetOut(WebFault fault);
    void Carry();
    void Leave();
    bool Step();  // true when it is over
    bool IsLate();
    bool FollowRedirect();
    void Finish(std::string error);

    std::string url_, error_;
    std::shared_ptr<Exchange> exchange_ = std::make_shared<Exchange>();
    float timeout_ = 0;
    double since_ = 0, waitsSince_ = 0;  // in real time, and in that of the frames
    double heardAt_ = 0;                 // when the last of these bytes came
    std::int64_t heard_ = 0;
    std::uint64_t sentInFrame_ = 0;
    WebFault fault_;
    int redirects_ = 0;
    bool sent_ = false, aborted_ = false, done_ = false;
    Delegate<void(WebRequest&)> call_;
    TaskSource<> task_;
    mutable std::optional<std::shared_ptr<Samples>> opened_;  // by OpenClip
    std::optional<Errand> underWay_;                          // while another thread has it
};

}  // namespace engine
