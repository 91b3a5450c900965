#pragma once

#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <functional>
#include <optional>
#include <stdexcept>

/// Starts a process that carries out orders, for example by forking other processes. Create this object before the
/// program starts a thread: a process without threads forks much faster. `Order` and `Answer` are sent as raw bytes.
template <class Order, class Answer>
class ProcessMaker {
public:
    explicit ProcessMaker(
        const std::function<Answer(const Order&)>& carryOut, const std::function<void()>& prepare = [] {}) {
        int ends[2];
        if (socketpair(AF_UNIX, SOCK_STREAM, 0, ends) != 0) throw std::runtime_error("no socket pair");
        maker = fork();
        wire = ends[maker == 0 ? 1 : 0];
        close(ends[maker == 0 ? 0 : 1]);
        if (maker != 0) return;
        prepare();
        for (Order order; read(wire, &order, sizeof order) == sizeof order;) {
            const Answer answer = carryOut(order);
            if (write(wire, &answer, sizeof answer) != sizeof answer) break;
        }
        _exit(0);
    }
    ProcessMaker(const ProcessMaker&) = delete;
    ProcessMaker& operator=(const ProcessMaker&) = delete;
    ~ProcessMaker() {
        close(wire);
        waitpid(maker, nullptr, 0);
    }

    /// Sends an order and returns the answer, or nullopt if the process has died.
    std::optional<Answer> Ask(const Order& order) const {
        Answer answer{};
        if (write(wire, &order, sizeof order) != sizeof order) return {};
        if (read(wire, &answer, sizeof answer) != sizeof answer) return {};
        return answer;
    }

private:
    pid_t maker;
    int wire;
};
