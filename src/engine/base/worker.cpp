/*
 * Runs jobs on at most four threads, which are started as jobs arrive. Add queues a job under the
 * mutex, and Work takes jobs from the front and runs them unlocked. Stop drops waiting jobs, lets
 * running ones finish and joins the threads; after that, Add ignores new jobs.
 */
#include "engine/base/worker.h"

#include <condition_variable>
#include <cstdlib>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/worker_control.h"

namespace {

class Pool {
public:
    void Add(std::function<void()> job) {
        {
            std::lock_guard lock(mutex);
            if (stopped) return;
            jobs.push_back(std::move(job));
            // Starts a thread only if more jobs wait than threads are idle.
            if (idle < jobs.size() && threads.size() < kThreads) threads.emplace_back([this] { Work(); });
        }
        changed.notify_one();
    }

    void Stop() {
        // Destroyed after the lock is released, because destroying a job may run code that calls
        // the pool and would deadlock.
        std::deque<std::function<void()>> dropped;
        {
            std::lock_guard lock(mutex);
            stopped = true;
            dropped.swap(jobs);
        }
        changed.notify_all();
        // Needs no lock, since Add no longer touches threads once stopped is set. A worker must
        // not call Stop, as it would join itself.
        for (std::thread& thread : threads) thread.join();
        threads.clear();
    }

    bool MustStop() {
        std::lock_guard lock(mutex);
        return stopped;
    }

private:
    static constexpr std::size_t kThreads = 4;

    void Work() {
        std::unique_lock lock(mutex);
        while (!stopped) {
            if (jobs.empty()) {
                ++idle;
                changed.wait(lock);
                --idle;
                // Checks both conditions again, since a wait can end without a notification.
                continue;
            }
            auto job = std::move(jobs.front());
            jobs.pop_front();
            lock.unlock();
            Guarded(job);
            // Frees what the job captured before the mutex is locked again.
            job = nullptr;
            lock.lock();
        }
    }

    std::mutex mutex;
    std::condition_variable changed;
    std::deque<std::function<void()>> jobs;
    std::vector<std::thread> threads;
    std::size_t idle = 0;
    bool stopped = false;
};

Pool& Workers() {
    static auto* pool = [] {
        std::atexit(StopWorkers);
        return new Pool;  // never destroyed: destructors of static objects may still add jobs
    }();
    return *pool;
}

constinit std::atomic<bool> runsAtOnce = false;

}  // namespace

void RunJobsAtOnce() {
    runsAtOnce = true;
}
void RunOnWorker(std::function<void()> job) {
    if (runsAtOnce) {
        Guarded(job);
    } else {
        Workers().Add(std::move(job));
    }
}
bool WorkersMustStop() {
    return Workers().MustStop();
}
void StopWorkers() {
    Workers().Stop();
}
