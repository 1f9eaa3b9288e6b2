/*
 * The call MemoryWarnReporter makes to each registered listener.
 */
namespace Client;

public delegate void OnMemoryWarningHandler();
