// Simulates disks that don't support file locks or shared memory, such as some network drives.
#pragma once
#include <fcntl.h>
#include <gtest/gtest.h>
#include <linux/filter.h>
#include <linux/seccomp.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/syscall.h>

#include <cerrno>
#include <cstddef>
#include <cstring>

// Lets a system call fail if one of its arguments has the given value. This can't be undone. It also applies to programs
// that this process starts later. Skips the test if the kernel doesn't allow this.
inline void refuse(unsigned call, unsigned argument, unsigned value, unsigned error) {
  sock_filter steps[] = {
      BPF_STMT(BPF_LD | BPF_W | BPF_ABS, offsetof(seccomp_data, nr)),
      BPF_JUMP(BPF_JMP | BPF_JEQ | BPF_K, call, 0, 3),
      BPF_STMT(BPF_LD | BPF_W | BPF_ABS, unsigned(offsetof(seccomp_data, args) + argument * sizeof(__u64))),
      BPF_JUMP(BPF_JMP | BPF_JEQ | BPF_K, value, 0, 1),
      BPF_STMT(BPF_RET | BPF_K, SECCOMP_RET_ERRNO | error),
      BPF_STMT(BPF_RET | BPF_K, SECCOMP_RET_ALLOW),
  };
  sock_fprog filter{std::size(steps), steps};
  if (prctl(PR_SET_NO_NEW_PRIVS, 1, 0, 0, 0) || prctl(PR_SET_SECCOMP, SECCOMP_MODE_FILTER, &filter))
    GTEST_SKIP() << "cannot simulate the disk, because system calls can't be filtered here: " << std::strerror(errno);
}
inline void refuseLocks() { refuse(SYS_fcntl, 1, F_SETLK, ENOLCK); }  // `flock` still works, as it does for folders
inline void refuseSharedMemory() { refuse(SYS_mmap, 3, MAP_SHARED, ENODEV); }
