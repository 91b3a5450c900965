#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "account/web/faq_data.h"
#include "engine/base/event.h"

/// The help texts, fetched once in a run.
class FAQModel {
public:
    static constexpr std::string_view WEB_SERVICE_GET_FAQ_DATA = "helpInfo";

    /// The action runs when the list arrives, and not at all when it is there already.
    static void Init(std::function<void()> initCallback);
    static std::vector<FAQData>& faqDataList();

    static constinit bool Initialized;
    static constinit bool Initializing;  ///< a request is under way

    static constinit Event<void()> Event_InitCallback;  ///< what waits for the answer
};
