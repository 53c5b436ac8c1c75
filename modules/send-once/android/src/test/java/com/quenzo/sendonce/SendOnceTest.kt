package com.quenzo.sendonce

import java.io.IOException
import java.net.ServerSocket
import java.net.Socket
import java.util.concurrent.LinkedBlockingQueue
import java.util.concurrent.atomic.AtomicInteger
import kotlin.concurrent.thread
import okhttp3.OkHttpClient
import okhttp3.Request
import okhttp3.RequestBody.Companion.toRequestBody
import okhttp3.Response
import org.junit.After
import org.junit.Assert.assertEquals
import org.junit.Assert.assertThrows
import org.junit.Test

private const val PAYMENT = "amount=100"
private const val PAID = "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\npaid"

/** Marks a response after which the connection breaks. */
private const val CUT = "|"

class SendOnceTest {
  private val server = ServerSocket(0)
  private val client = OkHttpClient.Builder().addInterceptor(WholeAnswer()).addNetworkInterceptor(SendOnce()).build()
  private val answers = LinkedBlockingQueue<String>()
  private val payments = AtomicInteger()

  init {
    thread(isDaemon = true) {
      while (!server.isClosed) runCatching { server.accept() }.onSuccess { thread(isDaemon = true) { serve(it) } }
    }
  }

  /** Responds to each request with the next of the `answers`. */
  private fun serve(connection: Socket) = connection.use {
    val input = it.getInputStream().bufferedReader()
    while (input.readLine() != null) {
      while (input.readLine() != "") Unit
      repeat(PAYMENT.length) { input.read() }
      payments.incrementAndGet()
      val answer = answers.take()
      it.getOutputStream().write(answer.removeSuffix(CUT).toByteArray())
      if (answer.endsWith(CUT)) break
    }
  }

  private fun send(): Response {
    val url = "http://localhost:${server.localPort}"
    return client.newCall(Request.Builder().url(url).post(PAYMENT.toRequestBody()).build()).execute()
  }

  private fun pay() = send().use { it.body!!.string() }

  @After fun close() = server.close()

  @Test fun `a payment is sent only once, even if the client would repeat it`() {
    val reasons = listOf(
      CUT,
      "HTTP/1.1 408 Request Timeout\r\nContent-Length: 0\r\n\r\n",
      "HTTP/1.1 503 Service Unavailable\r\nRetry-After: 0\r\nContent-Length: 0\r\n\r\n",
    )
    for (reason in reasons) {
      // The client only repeats requests on a connection that has worked before.
      answers += PAID
      pay()
      payments.set(0)
      answers += listOf(reason, PAID)
      assertThrows(reason, IOException::class.java) { pay() }
      assertEquals(reason, 1, payments.get())
      answers.clear()
    }
  }

  @Test fun `a response that breaks off is a failure, even with a success status`() {
    val start = "HTTP/1.1 200 OK\r\nContent-Type: application/json\r\nContent-Length: 40\r\n\r\n"
    answers += "$start{\"success\":$CUT"
    assertThrows(IOException::class.java) { send() }
  }

  @Test fun `a redirect is followed`() {
    answers += listOf("HTTP/1.1 307 Moved\r\nLocation: /there\r\nContent-Length: 0\r\n\r\n", PAID)
    assertEquals("paid", pay())
  }
}
