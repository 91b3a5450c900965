/*
 * Shows the toast, then runs `ask` at once, before returning.
 */
#include "net/requests/overtaken.h"

#include "ui/notices/toast.h"

void SayThatItHasChanged(const std::function<void()>& ask) {
    constexpr int kHasChanged = 93700000;
    ShowToast(kHasChanged);
    ask();
}
