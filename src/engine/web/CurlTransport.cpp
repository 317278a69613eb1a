/*
 * Runs HTTP transfers with curl's multi interface on one thread. Send puts an exchange into
 * waiting_ and wakes that thread; Run takes it over, and Begin wraps it in a Transfer whose
 * callbacks fill in status, headers, body and progress. End writes the outcome and sets over as
 * its last touch on the exchange. Only waiting_ is shared under the lock; transfers_ belongs to
 * the thread.
 */
#include "engine/web/CurlTransport.h"

#include <curl/curl.h>

#include "engine/web/AnswerBody.h"

namespace engine {
namespace {
constexpr long kMostConnections = 16;  // to one host; what is asked beyond that waits its turn

std::string_view Trim(std::string_view text) {
    const auto space = [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; };
    while (!text.empty() && space(text.front())) text.remove_prefix(1);
    while (!text.empty() && space(text.back())) text.remove_suffix(1);
    return text;
}
}  // namespace

// The exchange is declared before the body, which keeps a reference to it. Curl holds the address
// of the whole object, so it must not move.
struct CurlTransport::Transfer {
    explicit Transfer(std::shared_ptr<Exchange> e) : exchange(std::move(e)), body(*exchange) {}
    ~Transfer() {
        // The handle goes first, as it refers to the header list.
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }
    void SetUp();
    std::size_t TakeHeader(std::string_view line);
    std::size_t TakeBody(std::string_view bytes);
    int Report(curl_off_t expected, curl_off_t received);

    std::shared_ptr<Exchange> exchange;
    AnswerBody body;
    CURL* easy = curl_easy_init();
    curl_slist* headers = nullptr;
    char reason[CURL_ERROR_SIZE] = "";
};

void CurlTransport::Transfer::SetUp() {
    Exchange& e = *exchange;
    curl_easy_setopt(easy, CURLOPT_URL, e.url.c_str());
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy, CURLOPT_NOPROXY, "127.0.0.1,localhost");
    // Keeps curl from using signals, which do not go together with several threads.
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");  // all that can be unpacked
    curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, reason);
    // This is how Run finds the transfer that belongs to a finished handle.
    curl_easy_setopt(easy, CURLOPT_PRIVATE, this);

    if (e.method == "HEAD") curl_easy_setopt(easy, CURLOPT_NOBODY, 1L);
    else if (e.method != "GET") {
        curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, e.method.c_str());
        // Setting the fields, even empty ones, makes curl send a body with its length; a DELETE
        // without a body is spared that. Curl does not copy the bytes: they live as long as the
        // exchange, which the transfer holds.
        if (e.method != "DELETE" || !e.body.empty()) {
            curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(e.body.size()));
            curl_easy_setopt(easy, CURLOPT_POSTFIELDS, e.body.data());
        }
    }
    headers = curl_slist_append(headers, "Expect:");  // no second round trip for a body
    for (const auto& [name, value] : e.headers) {
        // Curl takes "Name:" as an order to leave the header out. "Name;" sends it with an empty
        // value.
        headers = curl_slist_append(headers, (name + (value.empty() ? ";" : ": " + value)).c_str());
    }
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);

    using Write = std::size_t (*)(char*, std::size_t, std::size_t, void*);
    // Curl passes 1 as the second argument, so the third alone is the number of bytes.
    const Write header = [](char* data, std::size_t, std::size_t size, void* self) {
        return static_cast<Transfer*>(self)->TakeHeader({data, size});
    };
    const Write write = [](char* data, std::size_t, std::size_t size, void* self) {
        return static_cast<Transfer*>(self)->TakeBody({data, size});
    };
    const curl_xferinfo_callback report = [](void* self, curl_off_t expected, curl_off_t received, curl_off_t,
                                             curl_off_t) {
        return static_cast<Transfer*>(self)->Report(expected, received);
    };
    curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, header);
    curl_easy_setopt(easy, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, write);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, report);
    curl_easy_setopt(easy, CURLOPT_XFERINFODATA, this);
    // Without this curl would not call the progress function, and Report could not stop an
    // unwanted transfer.
    curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
}

std::size_t CurlTransport::Transfer::TakeHeader(std::string_view line) {
    // Cut at the first colon, "X-Time: 10:15" gives the name "X-Time" and the value "10:15". The
    // blank line at the end of the headers has no colon and is passed over. The full length is
    // returned, not the trimmed one, since curl breaks off on a different count.
    const std::string_view text = Trim(line);
    if (text.starts_with("HTTP/")) {  // of an interim answer, too: the last one counts
        exchange->statusLine = text;
        exchange->answerHeaders.clear();
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        exchange->status = static_cast<int>(status);
    } else if (const std::size_t colon = text.find(':'); colon != text.npos) {
        exchange->answerHeaders.emplace_back(text.substr(0, colon), Trim(text.substr(colon + 1)));
    }
    return line.size();
}
std::size_t CurlTransport::Transfer::TakeBody(std::string_view bytes) {
    if (exchange->answer.empty() && exchange->saveTo.empty()) {
        // Reserves once for the whole body, but no more than may be kept, as the length is only
        // what the server claims.
        const auto expected = static_cast<std::size_t>(std::max<std::int64_t>(0, exchange->expected));
        exchange->answer.reserve(std::min(expected, AnswerBody::kMostInMemory));
    }
    // A count of 0 makes curl stop with a write error. End then keeps the reason that the body has
    // already put into the exchange.
    return body.Write(bytes) ? bytes.size() : 0;
}
int CurlTransport::Transfer::Report(curl_off_t expected, curl_off_t received) {
    exchange->expected = expected;
    exchange->received = received;
    return exchange->unwanted;
}

CurlTransport::CurlTransport() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    curl_multi_setopt(multi_, CURLMOPT_MAX_HOST_CONNECTIONS, kMostConnections);
    // Last, because Run uses multi_ at once.
    thread_ = std::thread([this] { Run(); });
}
CurlTransport::~CurlTransport() {
    // The flag must be set before the wake-up, and the thread joined before multi_ goes, since Run
    // still ends its transfers with it.
    closing_ = true;
    curl_multi_wakeup(multi_);
    thread_.join();
    curl_multi_cleanup(multi_);
    curl_global_cleanup();
}
void CurlTransport::Send(std::shared_ptr<Exchange> exchange) {
    {
        const std::lock_guard lock(door_);
        waiting_.push_back(std::move(exchange));
    }
    curl_multi_wakeup(multi_);
}
// Run sees the unwanted flag at once instead of when its wait of up to a second is over.
void CurlTransport::Forget() { curl_multi_wakeup(multi_); }

void CurlTransport::Begin(std::shared_ptr<Exchange> exchange) {
    Transfer& transfer = *transfers_.emplace_back(std::make_unique<Transfer>(std::move(exchange)));
    transfer.SetUp();
    curl_multi_add_handle(multi_, transfer.easy);
}
void CurlTransport::End(Transfer& transfer, int code) {
    Exchange& exchange = *transfer.exchange;
    if (code == CURLE_OK) {
        const char* redirect = nullptr;
        // Curl is not told to follow redirects; the new address is handed to whoever asked.
        curl_easy_getinfo(transfer.easy, CURLINFO_REDIRECT_URL, &redirect);
        if (redirect) exchange.redirect = redirect;
        transfer.body.Finish();
    } else if (exchange.error.empty()) {
        exchange.error = transfer.reason[0] ? transfer.reason : curl_easy_strerror(static_cast<CURLcode>(code));
    }
    // The handle must leave multi_ before erasing the transfer cleans it up.
    curl_multi_remove_handle(multi_, transfer.easy);
    exchange.over = true;
    std::erase_if(transfers_, [&](const auto& t) { return t.get() == &transfer; });
}

void CurlTransport::Run() {
    while (!closing_) {
        std::vector<std::shared_ptr<Exchange>> arrived;
        {
            const std::lock_guard lock(door_);
            // Swapping keeps the lock short: Begin runs without it, and Send hardly waits.
            arrived.swap(waiting_);
        }
        for (auto& exchange : arrived) Begin(std::move(exchange));

        int running = 0;
        curl_multi_perform(multi_, &running);
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            Transfer* transfer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            // The message is no longer valid once End removes the handle, so the result is passed
            // by value.
            End(*transfer, message->data.result);
        }
        // Backwards, because End erases the entry. This also catches transfers for which curl has
        // not called Report.
        for (std::size_t i = transfers_.size(); i-- > 0;) {
            if (transfers_[i]->exchange->unwanted) End(*transfers_[i], CURLE_ABORTED_BY_CALLBACK);
        }
        curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
    }
    while (!transfers_.empty()) End(*transfers_.back(), CURLE_ABORTED_BY_CALLBACK);
}

}  // namespace engine
