package com.quenzo.sendonce

import java.net.ProtocolException
import java.util.Collections
import java.util.WeakHashMap
import okhttp3.Call
import okhttp3.Interceptor
import okhttp3.Response

/**
 * OkHttp repeats requests by itself: if a connection breaks that was used before, and after some responses,
 * such as 408. The first request may have been carried out, and a payment would be made twice. So every
 * request but a GET leaves the phone only once, unless the response redirects it.
 */
class SendOnce : Interceptor {
  private val sent: MutableSet<Call> =
    Collections.synchronizedSet(Collections.newSetFromMap(WeakHashMap<Call, Boolean>()))

  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    if (request.method == "GET") return chain.proceed(request)
    // After a `ProtocolException` OkHttp doesn't try again, unlike after other exceptions.
    if (!sent.add(chain.call())) throw ProtocolException("The request may have been carried out already")
    val response = chain.proceed(request)
    if (response.isRedirect) sent.remove(chain.call())
    return response
  }
}
